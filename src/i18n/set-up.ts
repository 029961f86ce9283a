/**
 * Importing this file makes all texts ready, in the language of the device. It comes before anything that asks
 * for a text or for the current language.
 */

import type { LanguageDetectorModule, Resource } from 'i18next';
import { initReactI18next } from 'react-i18next';
import { setDocumentLanguage } from '@platform/localization';
import { DEFAULT_LANGUAGE, detectLanguageTag } from './detection';
import { i18n } from './i18n';
import { pluralForms } from './plural-forms';
import { resources } from './tables';

/** Nothing is stored: every start asks the device afresh. */
export const createLanguageDetector = (available: readonly string[]): LanguageDetectorModule => ({
  type: 'languageDetector',
  detect: () => detectLanguageTag(available),
});

export function fallbackChecker(tables: object, fallback: string): string {
  if (Object.hasOwn(tables, fallback)) return fallback;
  throw new Error(
    `fallbackLng  "${fallback}", is not present in your resources, please check your config, languages available: ${Object.keys(tables).join(', ')}`,
  );
}

export function init18n({ resources, fallbackLng }: { resources: Resource; fallbackLng: string }) {
  i18n
    .use(pluralForms)
    .use(createLanguageDetector(Object.keys(resources)))
    .use(initReactI18next);
  return i18n.init({
    resources,
    fallbackLng: fallbackChecker(resources, fallbackLng),
    initAsync: false,
    load: 'currentOnly',
    interpolation: { escapeValue: false },
    // A key built from a value that no table knows shows nothing, rather than the key.
    parseMissingKeyHandler: () => '',
  });
}

i18n.on('languageChanged', setDocumentLanguage);
void init18n({ resources, fallbackLng: DEFAULT_LANGUAGE });
