import { DAY_SECONDS } from './earth.ts';

const clocks = new Map<string, Intl.DateTimeFormat>();

/** Seconds that a time zone is ahead of universal time at a moment. */
function offsetAt(timeZone: string, epochSeconds: number): number {
  let clock = clocks.get(timeZone);
  if (!clock) {
    clock = new Intl.DateTimeFormat('en-US', { timeZone, timeZoneName: 'longOffset' });
    clocks.set(timeZone, clock);
  }
  // "1/31/2026, GMT-03:30", and a bare "GMT" for no offset.
  const [, sign, hours, minutes] = /GMT(?:([+-])(\d\d):(\d\d))?/.exec(clock.format(epochSeconds * 1000))!;
  const seconds = (Number(hours ?? 0) * 60 + Number(minutes ?? 0)) * 60;
  return sign === '-' ? -seconds : seconds;
}

/** The hour on the clock at a place, with its fraction: 0 to 24. */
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
function startOfDay(timeZone: string, midnightAsUniversal: number) {
  const guess = midnightAsUniversal - offsetAt(timeZone, midnightAsUniversal);
  const start = midnightAsUniversal - offsetAt(timeZone, guess);
  const isMidnight = start + offsetAt(timeZone, start) === midnightAsUniversal;
  return isMidnight ? start : Math.max(start, guess);
}

/** Days in a row, counted from the local day of a moment. */
export function daysFrom(timeZone: string, epochSeconds: number, first: number, last: number): Day[] {
  const local = epochSeconds + offsetAt(timeZone, epochSeconds);
  const today = local - (local % DAY_SECONDS);
  const start = (index: number) => startOfDay(timeZone, today + index * DAY_SECONDS);
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, position) => {
    const index = first + position;
    return { index, start: start(index), end: start(index + 1) };
  });
}
