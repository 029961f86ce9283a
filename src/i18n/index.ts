export { formatWeekdayShort, isSameLocalDay, dayOfMonthLabels } from './date-labels';
export { parseTag } from './detection';
export { getCurrentLanguage, hasText, i18n, onLanguageChange } from './i18n';
export type { PlainTextKey, Translate } from './texts';
export { formatLocalizedTime, useLocalizedClock, useLocalizedTimeFormat } from './time-labels';
export { RichText } from './rich-text';
export { useCurrentLanguage, useTranslation } from './use-translation';
