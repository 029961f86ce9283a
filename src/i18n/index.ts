export { formatWeekdayShort, isSameLocalDay, dayOfMonthLabels } from './date-labels';
export { detectLanguageTag, parseTag, resolveLocale } from './detection';
export { getCurrentLanguage, hasText, i18n } from './i18n';
export { availableLanguages, resources } from './tables';
export type { PlainTextKey, TextKey, TextValues, Translate } from './texts';
export { formatLocalizedTime, useLocalizedClock, useLocalizedTimeFormat } from './time-labels';
export type { LocalizedTimeOptions } from './time-labels';
export { RichText } from './rich-text';
export { useCurrentLanguage, useTranslation } from './use-translation';
