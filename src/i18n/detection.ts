import { getLocales } from '@packages/platform/localization';

export const DEFAULT_LANGUAGE = 'en-US';

/** The table to use when neither script nor region of a device tag matches. */
const LANGUAGE_DEFAULTS = new Map([
  ['en', 'en-US'],
  ['es', 'es-MX'],
  ['fr', 'fr-FR'],
  // The Norwegian macrolanguage maps to Bokmål.
  ['no', 'nb-NO'],
  ['pt', 'pt-BR'],
  ['zh', 'zh-Hans-CN'],
]);

type LanguageTagParts = { language: string; script?: string; region?: string };

/** "zh-Hans-CN" has the script "Hans" and the region "CN". */
export function parseTag(tag: string): LanguageTagParts {
  const [language = '', ...further] = tag.split('-');
  return {
    language,
    script: further.findLast((part) => part.length === 4),
    region: further.findLast((part) => part.length !== 4),
  };
}

/** The available language that serves a device's language tag best. */
export function resolveLocale(tag: string, available: readonly string[]): string | undefined {
  if (available.includes(tag)) return tag;
  const wanted = parseTag(tag);
  const sameLanguage = available
    .map((candidate) => ({ candidate, ...parseTag(candidate) }))
    .filter(({ language }) => language === wanted.language);
  const closest =
    (wanted.script && sameLanguage.find(({ script }) => script === wanted.script)) ||
    (wanted.region && sameLanguage.find(({ region }) => region === wanted.region));
  if (closest) return closest.candidate;
  const standard = LANGUAGE_DEFAULTS.get(wanted.language);
  return standard && available.includes(standard) ? standard : sameLanguage[0]?.candidate;
}

/** The first device locale with any match decides, even if a later one matches exactly. */
export function detectLanguageTag(
  available: readonly string[],
  locales: readonly { languageTag?: string | null }[] = getLocales(),
): string {
  for (const { languageTag } of locales) {
    const language = languageTag && resolveLocale(languageTag, available);
    if (language) return language;
  }
  return DEFAULT_LANGUAGE;
}
