/*
 * Turns hourly and daily forecast data into the texts the share cards show, and decides whether
 * there is enough of it for a card with numbers. The two builders drop an entry that lacks a
 * needed text instead of filling it in, so missing data shows up as a short list. The two checks
 * then ask for the full count, four slots or five rows. The place name is worded separately and
 * depends on none of this.
 */
import { formatWeekdayShort, isSameLocalDay } from '@/i18n';
import {
  cleanConditionText,
  type DayTexts,
  hourlyPrecipPercentText,
  type HourTexts,
  isSunEvent,
} from '@/weather/card-texts';

const TODAY_SLOT_COUNT = 4;
export const FIVE_DAY_ROW_COUNT = 5;

type Timed = {
  forecastTime?: number | null;
  conditionIconName?: string | null;
  conditionText?: string | null;
};
export type ShareHour = HourTexts & Timed;
export type ShareDay = DayTexts & Timed;

type Entry = { key: string; iconName: string | null; condition: string };
export type ShareTodaySlot = Entry & { temperature: string; time: string; precip: string | null };
export type ShareFiveDayRow = Entry & { label: string; low: string; high: string };

type DayLabelOptions = { locale?: string; timeZone?: string };

const hasText = (text: string | null | undefined): text is string => Boolean(text?.trim());

/**
 * Both builders check that the time is a number before calling this; otherwise the key would be
 * the text "undefined" or "null". An empty condition text falls back to the icon's name too,
 * because of `||`.
 */
const toEntry = ({ forecastTime, conditionIconName, conditionText }: Timed): Entry => ({
  key: String(forecastTime),
  iconName: conditionIconName ?? null,
  condition: cleanConditionText(conditionText || conditionIconName),
});

/** The next full hours. The one under way is left out: the card shows the current temperature for it. */
export const buildTodaySlots = (hours: readonly ShareHour[], nowSeconds: number): ShareTodaySlot[] =>
  hours
    .flatMap((hour) => {
      const { forecastTime, timeText: time } = hour;
      const temperature = hour.temperature?.valueText;
      // Both times are in seconds. A slot that starts exactly now still counts. Dropped hours are
      // gone before the slice, so later ones take their place, unlike in the five-day rows.
      const isUpcoming = typeof forecastTime === 'number' && forecastTime >= nowSeconds;
      if (!isUpcoming || isSunEvent(hour) || !hasText(time) || !hasText(temperature)) return [];
      const percent = hourlyPrecipPercentText(hour);
      return { ...toEntry(hour), temperature, time, precip: percent ? `${percent}%` : null };
    })
    .slice(0, TODAY_SLOT_COUNT);

export const fiveDayRowLabel = (forecastTime: number, options: DayLabelOptions): string =>
  formatWeekdayShort(forecastTime, options);

/** An incomplete day gives no row, and the sixth day does not move up: the card would hide a gap. */
export const buildFiveDayRows = (
  days: readonly ShareDay[],
  options: DayLabelOptions,
  todayLabel: string,
  nowSeconds: number,
): ShareFiveDayRow[] =>
  days.slice(0, FIVE_DAY_ROW_COUNT).flatMap((day, index) => {
    const { forecastTime } = day;
    const low = day.lowTemperature?.valueText;
    const high = day.highTemperature?.valueText;
    if (typeof forecastTime !== 'number' || !hasText(low) || !hasText(high)) return [];
    // Only the first day can get the today label, and only if its date matches now in the given
    // time zone. Data that starts yesterday shows weekdays throughout.
    const isToday = index === 0 && isSameLocalDay(forecastTime, nowSeconds, options.timeZone);
    return {
      ...toEntry(day),
      label: isToday ? todayLabel : fiveDayRowLabel(forecastTime, options),
      low,
      high,
    };
  });

export const isTodayCardNumbered = (
  temperatureText: string | null | undefined,
  slots: readonly ShareTodaySlot[],
): temperatureText is string => hasText(temperatureText) && slots.length === TODAY_SLOT_COUNT;

export const isFiveDayCardNumbered = (rows: readonly ShareFiveDayRow[]): boolean =>
  rows.length === FIVE_DAY_ROW_COUNT;

type NamedLocation = {
  name?: string | null;
  type?: string | null;
  town?: { name?: string | null } | null;
  region?: { code?: string | null } | null;
  country?: { code?: string | null } | null;
};

const typesNamedByTown = new Set<NamedLocation['type']>(['ESTATE', 'POI', 'POSTAL_CODE']);

export function shareLocationName({ name, type, town, region, country }: NamedLocation): string {
  // A POI named "Opera" in the town Oslo becomes "Oslo"; without a town name it stays "Opera".
  const place = (typesNamedByTown.has(type) && town?.name) || name;
  if (!place) return '';
  return country?.code === 'US' && region?.code ? `${place}, ${region.code}` : place;
}
