import { useTranslation as useLibraryTranslation } from 'react-i18next';
import { DEFAULT_LANGUAGE } from './detection';
import type { I18n } from './i18n';
import type { Translate } from './texts';

/** react-i18next's hook with our typed `t`. The caller re-renders when the language changes. */
export const useTranslation = (): { t: Translate; i18n: I18n } =>
  useLibraryTranslation() as unknown as { t: Translate; i18n: I18n };

export const useCurrentLanguage = (): string => useTranslation().i18n.language || DEFAULT_LANGUAGE;
