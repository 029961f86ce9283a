import type { OptionalNumber } from '../numbers';

export type DatedDay = { forecastTime?: OptionalNumber } | null;

type Days<Day> = readonly Day[] | null | undefined;

/** A stable reference for missing lists: the error boundary of a chart resets whenever its list changes. */
const NO_DAYS = [] as const;

const DAY_SECONDS = 86_400;

/**
 * The days from today on. Position 0 of a response is today, but a day may have ended since the response. Returns the
 * list itself when none has. `now` is in epoch seconds.
 */
export function dropEndedDays<Day extends DatedDay>(days: Days<Day>, now: number): readonly Day[] {
  if (!days) return NO_DAYS;
  const latest = days.findLastIndex((day) => (day?.forecastTime ?? Infinity) <= now);
  const startTime = days[latest]?.forecastTime;
  if (startTime == null) return days;
  // The days after it may be missing. Those that are known have not begun, however long this day is.
  const next = days.findIndex((day, position) => position > latest && day?.forecastTime != null);
  const daysSince = Math.floor((now - startTime) / DAY_SECONDS);
  const today = next === -1 ? latest + daysSince : Math.min(latest + daysSince, next - 1);
  return today === 0 ? days : days.slice(today);
}

export const hasEndedDays = (days: Days<DatedDay>, now: number) =>
  Boolean(days) && dropEndedDays(days, now) !== days;
