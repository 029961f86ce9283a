import { createLruCache } from '../lru-cache.ts';

/** Formats times and dates in the request's language and the place's time zone. */
export type ClockTexts = {
  /** "6:38 AM", "06:38" */
  time: (epochSeconds: number) => string;
  /** "6 AM", "06:00" */
  hour: (epochSeconds: number) => string;
  /** "Wed" */
  shortWeekday: (epochSeconds: number) => string;
  date: (epochSeconds: number, format: DateFormat) => string;
  /** "Wednesday", for English sentences */
  englishWeekday: (epochSeconds: number) => string;
};
export type DateFormat = 'WEEKDAY_MONTH_DAY' | 'MONTH_DAY' | 'DAY';

const dateFormats: Record<DateFormat, Intl.DateTimeFormatOptions> = {
  WEEKDAY_MONTH_DAY: { weekday: 'short', month: 'short', day: 'numeric' },
  MONTH_DAY: { month: 'short', day: 'numeric' },
  DAY: { day: 'numeric' },
};

const cachedTexts = createLruCache<ClockTexts>(500);

/** The language if `Intl` accepts the tag, else en-US. */
export function resolveLocale(language: string | null | undefined): string {
  try {
    return Intl.getCanonicalLocales(language ?? [])[0] ?? 'en-US';
  } catch {
    return 'en-US';
  }
}

export const clockTexts = (locale: string, timeZone: string) =>
  cachedTexts(`${locale} ${timeZone}`, () => makeClockTexts(locale, timeZone));

function makeClockTexts(locale: string, timeZone: string): ClockTexts {
  /** Created on first use: constructing a formatter costs as much as hundreds of calls. */
  const formatter = (options: Intl.DateTimeFormatOptions, language = locale) => {
    let format: Intl.DateTimeFormat | undefined;
    return (epochSeconds: number) => {
      format ??= new Intl.DateTimeFormat(language, { timeZone, ...options });
      // Narrow no-break spaces are missing from many fonts.
      return format.format(epochSeconds * 1000).replaceAll('\u202f', ' ');
    };
  };
  const is12Hour = new Intl.DateTimeFormat(locale, { hour: 'numeric' }).resolvedOptions().hour12;
  const time = formatter({ hour: is12Hour ? 'numeric' : '2-digit', minute: '2-digit' });
  const dates = Object.fromEntries(
    Object.entries(dateFormats).map(([name, options]) => [name, formatter(options)]),
  ) as Record<DateFormat, ReturnType<typeof formatter>>;
  return {
    time,
    hour: is12Hour ? formatter({ hour: 'numeric' }) : time,
    shortWeekday: formatter({ weekday: 'short' }),
    date: (epochSeconds, format) => dates[format](epochSeconds),
    englishWeekday: formatter({ weekday: 'long' }, 'en'),
  };
}
