import { DAY_SECONDS } from './earth.ts';

const formatters = new Map<string, Intl.DateTimeFormat>();

/** The UTC offset in seconds. */
function offsetAt(timeZone: string, epochSeconds: number): number {
  let formatter = formatters.get(timeZone);
  if (!formatter) {
    formatter = new Intl.DateTimeFormat('en-US', { timeZone, timeZoneName: 'longOffset' });
    formatters.set(timeZone, formatter);
  }
  // "1/31/2026, GMT-03:30", and a bare "GMT" for no offset.
  const [, sign, hours, minutes] = /GMT(?:([+-])(\d\d):(\d\d))?/.exec(formatter.format(epochSeconds * 1000))!;
  const seconds = (Number(hours ?? 0) * 60 + Number(minutes ?? 0)) * 60;
  return sign === '-' ? -seconds : seconds;
}

/** The fractional local hour, 0 to 24. */
export function localHour(timeZone: string, epochSeconds: number): number {
  return ((epochSeconds + offsetAt(timeZone, epochSeconds)) % DAY_SECONDS) / 3600;
}

export type Day = {
  /** 0 is today */
  index: number;
  start: number;
  /** The start of the next day: 23, 24 or 25 hours later */
  end: number;
};

/** The first moment of a local day, also where clocks skip midnight. */
function startOfDay(timeZone: string, midnightAsUtc: number) {
  const guess = midnightAsUtc - offsetAt(timeZone, midnightAsUtc);
  const start = midnightAsUtc - offsetAt(timeZone, guess);
  const isMidnight = start + offsetAt(timeZone, start) === midnightAsUtc;
  return isMidnight ? start : Math.max(start, guess);
}

/** Consecutive local days; day 0 contains `epochSeconds`. */
export function daysFrom(timeZone: string, epochSeconds: number, first: number, last: number): Day[] {
  const local = epochSeconds + offsetAt(timeZone, epochSeconds);
  const today = local - (local % DAY_SECONDS);
  const start = (index: number) => startOfDay(timeZone, today + index * DAY_SECONDS);
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, position) => {
    const index = first + position;
    return { index, start: start(index), end: start(index + 1) };
  });
}
