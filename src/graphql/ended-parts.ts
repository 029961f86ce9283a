import { isRecord } from '@packages/platform/is-record';
import { type DayList, getDayKey } from './day-lists';

/** In epoch seconds. */
export type Period = {
  /** When the response was requested. What had ended before then is left to the service: a phone's clock may be wrong. */
  since: number;
  now: number;
  /** When the days of the place begin. */
  getDayStarts: () => readonly number[];
};

const HOUR = 3600;
const DAY = 24 * HOUR;

const isWithin = ({ since, now }: Period, time: number) => since < time && time <= now;

/** The starts of the days in a list, and the end of the last one. A missing day counts as 24 hours. */
function listDayStarts({ days }: DayList): number[] {
  const starts: number[] = [];
  for (const day of Array.isArray(days) ? [...days, null] : [])
    starts.push(getDayKey(day) ?? (starts.at(-1) ?? NaN) + DAY);
  return starts;
}

function dropEndedDays(list: DayList, period: Period): DayList {
  const today = listDayStarts(list).findLastIndex((start) => isWithin(period, start));
  return today > 0 ? { ...list, days: list.days!.slice(today) } : list;
}

/** What is left of a part, or null. All others never end themselves. */
const leftOf = {
  daily: dropEndedDays,
  hourly: dropEndedDays,
  minute: (part, { since, now }) => (since + HOUR <= now ? null : part),
  // Its hours tell which day it is about: the rest of its response may be older.
  today(part, period) {
    const time = part.hours?.[0]?.forecastTime ?? period.since;
    return period.getDayStarts().some((start) => time < start && isWithin(period, start)) ? null : part;
  },
  // All together, because their common title counts them. The time 0 means that there is no end.
  alerts(part, period) {
    const ends = [part.active ?? []].flat().map((alert) => alert?.endTime || Infinity);
    return isWithin(period, Math.max(...ends)) ? null : part;
  },
} satisfies Record<string, (part: any, period: Period) => unknown>;

const isListed = (name: string): name is keyof typeof leftOf => Object.hasOwn(leftOf, name);

/** Leaves out what has ended since the response, so that position 0 of each list of days is today. */
export function dropEnded<Group extends object>(group: Group, period: Period): Group {
  let left = group;
  for (const [name, part] of Object.entries(group)) {
    const rest = isRecord(part) ? (isListed(name) ? leftOf[name] : dropEnded)(part, period) : part;
    if (rest !== part) left = { ...left, [name]: rest };
  }
  return left;
}

/** When the days of the place begin, if the response lists any. */
export function findDayStarts(response: any): number[] {
  const { forecasts, pollen, airQuality } = response?.zarvoWeatherData ?? {};
  const lists = [
    forecasts?.daily,
    forecasts?.hourly,
    pollen?.forecasts?.daily,
    airQuality?.forecasts?.hourly,
  ];
  // A list whose days have all failed has no dates.
  const starts = lists.map((list) => listDayStarts(list ?? {}).filter(Number.isFinite));
  return starts.find(({ length }) => length > 0) ?? [];
}
