import { enGB } from './tables/en-GB';
import { enUS } from './tables/en-US';
import type { StringTable } from './texts';

/**
 * Every language that the application is made for. Where a device's language fits several of them equally
 * well, the first one is taken, so the order matters.
 */
export const SUPPORTED_LANGUAGES = [
  'cs-CZ',
  'da-DK',
  'de-DE',
  'el-GR',
  'en-GB',
  'en-US',
  'es-ES',
  'es-MX',
  'es-US',
  'fi-FI',
  'fr-CA',
  'fr-FR',
  'it-IT',
  'ko-KR',
  'nb-NO',
  'nl-NL',
  'pl-PL',
  'pt-BR',
  'pt-PT',
  'ru-RU',
  'sk-SK',
  'sv-SE',
  'tr-TR',
  'uk-UA',
  'vi-VN',
  'zh-Hans-CN',
  'zh-Hant-TW',
] as const;

type SupportedLanguage = (typeof SUPPORTED_LANGUAGES)[number];

const whenFirstUsed = (table: () => StringTable) => ({
  get translation() {
    return table();
  },
});

/**
 * The registry of string tables, as the translation library reads them: a new language is one file in `tables`
 * and one line here. A start runs the file of the device's language and of no other.
 */
export const resources: { readonly [Language in SupportedLanguage]?: { translation: StringTable } } = {
  'en-GB': whenFirstUsed(() => enGB),
  'en-US': whenFirstUsed(() => enUS),
};

/** The languages whose table exists: the ones to choose from. */
export const availableLanguages = SUPPORTED_LANGUAGES.filter((language) => language in resources);
