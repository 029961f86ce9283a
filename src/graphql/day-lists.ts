import type { FieldReadFunction, StoreObject } from '@apollo/client';
import { type FieldNode, Kind } from 'graphql';

export type Day = { forecastTime?: number | null; dayStartTime?: number | null } | null;
export type DayList = { days?: readonly Day[] | null };

const DAY_SECONDS = 86_400;

/** Forecast and pollen days have the one, air-quality days the other. */
export const getDayKey = (day: Day | undefined) => day?.forecastTime ?? day?.dayStartTime ?? undefined;

/**
 * Combines the days of different documents: those of the same key field by field, days without a key by their
 * position. A stored day is never removed.
 */
function mergeDays(stored: DayList | undefined, incoming: DayList) {
  const days = [...(stored?.days ?? [])];
  const positions = new Map(days.map((day, position) => [getDayKey(day), position]));
  positions.delete(undefined);

  incoming.days?.forEach((day, position) => {
    if (!day) return;
    const key = getDayKey(day);
    const isOtherDay = key !== undefined && getDayKey(days[position]) !== undefined;
    const target = positions.get(key) ?? (isOtherDay ? days.length : position);
    days[target] = { ...days[target], ...day };
  });
  // The cache would compact a sparse array, and every later day would move up.
  return { ...stored, ...incoming, days: Array.from(days, (day) => day ?? null) };
}

/** Moves each stored day to the position that its date has in the incoming list. Past days drop out. */
function alignDays(stored: readonly Day[], incoming: readonly Day[]): readonly Day[] {
  const keys = incoming.map(getDayKey);
  const anchor = keys.findIndex((key) => key !== undefined);
  const anchorKey = keys[anchor];
  if (anchorKey === undefined) return stored;

  const positionOf = (key: number) =>
    // Rounded, because daylight saving time makes days of 23 and 25 hours.
    keys.includes(key) ? keys.indexOf(key) : anchor + Math.round((key - anchorKey) / DAY_SECONDS);
  const aligned: Day[] = [];
  stored.forEach((day, storedPosition) => {
    if (!day) return;
    const key = getDayKey(day);
    const position = key === undefined ? storedPosition : positionOf(key);
    const isSuperseded = key !== undefined && (keys[position] ?? key) !== key;
    if (position >= 0 && !isSuperseded) aligned[position] ??= day;
  });
  return aligned;
}

/** Puts the stored day of its date in place of each null. */
export function fillDays(incoming: readonly Day[], stored: readonly Day[]): Day[] {
  const aligned = alignDays(stored, incoming);
  return incoming.map((day, position) => day ?? aligned[position] ?? null);
}

/**
 * The service lists days from today on, and readers count on that: position 0 is today. So the first list after
 * midnight evicts yesterday, while a null entry leaves the stored day of its date in place.
 */
export const mergeUpcomingDays = (stored: DayList | undefined, incoming: DayList) =>
  mergeDays(stored && { ...stored, days: alignDays(stored.days ?? [], incoming.days ?? []) }, incoming);

const fieldsOf = (node: FieldNode | null | undefined) =>
  node?.selectionSet?.selections.filter((selection) => selection.kind === Kind.FIELD) ?? [];

/**
 * One missing field makes a whole query a cache miss. A day that only another document has written therefore reads
 * as null. When no day has the selected fields, the list is returned as stored, and the miss is a real one.
 */
export const readCompleteDays: FieldReadFunction<{ days?: readonly (StoreObject | null)[] | null } | null> = (
  list,
  { field, readField },
) => {
  const selected = fieldsOf(fieldsOf(field).find(({ name }) => name.value === 'days'));
  const isComplete = (day: StoreObject) =>
    selected.every((node) => readField({ fieldName: node.name.value, field: node, from: day }) !== undefined);
  const days = list?.days;
  const complete = days?.map((day) => (day && isComplete(day) ? day : null));
  // The list itself, wherever possible: Apollo caches what it has read from an object.
  const isUnchanged = complete?.every((day, position) => day === days?.[position]);
  return isUnchanged || !complete?.some(Boolean) ? list : { ...list, days: complete };
};
