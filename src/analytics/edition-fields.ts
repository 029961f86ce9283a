import { logHandledError } from '@/core/telemetry';
import { getCurrentLanguage, i18n, parseTag } from '@/i18n';
import { setDefaultEventParameters } from '@packages/platform/analytics';
import { nextTurn } from './next-turn';

type EditionFields = { zLocale: string; zMarket: string };

/** Undefined for a tag without a two-letter region, such as "es-419". */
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

const handleLanguageChange = (language: string) => void writeEditionFields(language);

/** Sets locale and market as default event parameters, and updates them on every language change. */
export function installEditionFields() {
  handleLanguageChange(getCurrentLanguage());
  i18n.off('languageChanged', handleLanguageChange);
  i18n.on('languageChanged', handleLanguageChange);
}
