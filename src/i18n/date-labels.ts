import { getLocales } from '@packages/platform/localization';
import { formatInstant } from './format-instant';

type DateLabelOptions = { locale?: string; timeZone?: string };

type ForecastDayLabels = {
  /** Epoch seconds. */
  forecastTime: number;
  dayOfMonthText: string;
  monthDayText: string;
};

/** Falls back to the device's language and zone when `Intl` rejects the given ones. */
function formatDate(
  seconds: number,
  fields: Intl.DateTimeFormatOptions,
  { locale, timeZone }: DateLabelOptions,
) {
  const instant = seconds * 1000;
  return (
    formatInstant(instant, fields, { language: locale, timeZone }) ??
    formatInstant(instant, fields, { language: getLocales()[0]?.languageTag }) ??
    ''
  );
}

export const formatWeekdayShort = (seconds: number, options: DateLabelOptions = {}): string =>
  formatDate(seconds, { weekday: 'short' }, options);

export function isSameLocalDay(secondsA: number, secondsB: number, timeZone?: string): boolean {
  const dayOf = (seconds: number) =>
    formatDate(seconds, { year: 'numeric', month: 'numeric', day: 'numeric' }, { timeZone });
  return dayOf(secondsA) === dayOf(secondsB);
}

/** The day of the month for each day; with the month where it differs from that of the previous day. */
export function dayOfMonthLabels(days: readonly ForecastDayLabels[], timeZone?: string): string[] {
  const months = days.map(({ forecastTime }) =>
    formatDate(forecastTime, { year: 'numeric', month: 'numeric' }, { timeZone }),
  );
  return days.map(({ dayOfMonthText, monthDayText }, index) =>
    index > 0 && months[index] !== months[index - 1] ? monthDayText : dayOfMonthText,
  );
}
