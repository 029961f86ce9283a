/**
 * Importing this file initialises i18next synchronously, in the device's language. It must be evaluated before
 * anything translates or reads the current language.
 */

import type { LanguageDetectorModule, Resource } from 'i18next';
import { initReactI18next } from 'react-i18next';
import { setDocumentLanguage } from '@packages/platform/localization';
import { DEFAULT_LANGUAGE, detectLanguageTag } from './detection';
import { i18n } from './i18n';
import { pluralForms } from './plural-forms';
import { resources } from './tables';

/** The language is not persisted: every launch detects it again. */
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
    // An unknown key, such as one built from a new enum value, renders as nothing instead of the raw key.
    parseMissingKeyHandler: () => '',
  });
}

i18n.on('languageChanged', setDocumentLanguage);
void init18n({ resources, fallbackLng: DEFAULT_LANGUAGE });
