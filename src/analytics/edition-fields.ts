import { logHandledError } from '@/core/telemetry';
import { getCurrentLanguage, i18n, parseTag } from '@/i18n';
import { setDefaultEventParameters } from '@platform/analytics';
import { nextTurn } from './next-turn';

type EditionFields = { zLocale: string; zMarket: string };

/** Nothing for a language whose region is not a country, such as "es-419". */
export function editionFields(languageTag: string): EditionFields | undefined {
  const { language, region = '' } = parseTag(languageTag.toLowerCase());
  return /^[a-z]{2}$/.test(region) ? { zLocale: `${language}-${region}`, zMarket: region } : undefined;
}

async function writeEditionFields(language: string) {
  const fields = editionFields(language);
  if (!fields) return;
  try {
    await nextTurn();
    await setDefaultEventParameters(fields);
  } catch (error) {
    logHandledError(error, { feature: 'analytics', stage: 'edition_fields' });
  }
}

const followLanguage = (language: string) => void writeEditionFields(language);

/** Has every event tell the language and the market, now and after each change of the language. */
export function installEditionFields() {
  followLanguage(getCurrentLanguage());
  i18n.off('languageChanged', followLanguage);
  i18n.on('languageChanged', followLanguage);
}
