import type { FieldMergeFunction, TypePolicies } from '@apollo/client';

type Day = { forecastTime?: number | null; dayStartTime?: number | null } | null;
type DayList = { days?: readonly Day[] | null };
type Category = { kind?: string | null } | null;

const keyOf = (day: Day | undefined) => day?.forecastTime ?? day?.dayStartTime ?? undefined;

/**
 * Combines the days of different documents: those of the same key field by field, days without a key by their
 * position. A stored day is never removed.
 */
function mergeDays(stored: DayList | undefined, incoming: DayList) {
  const days = [...(stored?.days ?? [])];
  const positions = new Map(days.map((day, position) => [keyOf(day), position]));
  positions.delete(undefined);

  incoming.days?.forEach((day, position) => {
    if (!day) return;
    const key = keyOf(day);
    const isOtherDay = key !== undefined && keyOf(days[position]) !== undefined;
    const target = positions.get(key) ?? (isOtherDay ? days.length : position);
    days[target] = { ...days[target], ...day };
  });
  // A day that is still missing leaves a gap. The cache would close it, and every later day move up.
  return { ...stored, ...incoming, days: Array.from(days, (day) => day ?? null) };
}

/** Puts the days with a key in order. The others keep their positions. */
function sortDays(days: Day[]): Day[] {
  const hasKey = (day: Day) => keyOf(day) !== undefined;
  const sorted = days.filter(hasKey).sort((one, other) => keyOf(one)! - keyOf(other)!);
  return days.map((day) => (hasKey(day) ? sorted.shift()! : day));
}

/**
 * The service lists days from today on, and readers take the first one as today. So yesterday has to go when
 * the first list after midnight arrives.
 */
function mergeUpcomingDays(stored: DayList | undefined, incoming: DayList) {
  const today = incoming.days?.map(keyOf).find((key) => key !== undefined) ?? -Infinity;
  const upcoming = stored?.days?.filter((day) => (keyOf(day) ?? today) >= today);
  const merged = mergeDays(stored && { ...stored, days: upcoming }, incoming);
  return { ...merged, days: sortDays(merged.days) };
}

/** The list as it comes, each category with what is stored of its kind. */
const mergeCategories = (stored: readonly Category[] = [], incoming: readonly Category[]) =>
  incoming.map(
    (category) => category && { ...stored.find((other) => other?.kind === category.kind), ...category },
  );

const combine = (stored: object | undefined, incoming: object) => ({ ...stored, ...incoming });

/**
 * A merge that never loses what other documents brought: neither to an answer that lacks this part, nor while a
 * query is refetched. Then the library hides the stored value, as if one query alone had written it.
 */
const keepStored =
  <Value>(merge: (stored: Value | undefined, incoming: Value) => Value): FieldMergeFunction =>
  (_visible, incoming: Value | null, { existingData }) =>
    incoming === null
      ? ((existingData as Value | undefined) ?? null)
      : merge((existingData as Value | null | undefined) ?? undefined, incoming);

/** An object without an identity: it stays inside the one that holds it, and gathers fields there. */
const gathered = { keyFields: false, merge: true } as const;

/** One place, language and unit system is one object in the cache, which many documents fill together. */
export const cacheTypePolicies: TypePolicies = {
  Query: {
    fields: {
      zarvoWeatherData: {
        // The region is left out: it goes along with requests, but callers do not know it.
        keyArgs: ['input', ['latitude', 'longitude', 'query', 'unit', 'woeid', 'lang']],
        merge: true,
      },
    },
  },
  ZarvoWeatherData: {
    ...gathered,
    fields: {
      location: { merge: keepStored(combine) },
      conditions: { merge: keepStored(combine) },
      forecasts: { merge: keepStored(combine) },
      airQuality: { merge: keepStored(combine) },
      pollen: { merge: keepStored(combine) },
      // One photo for each place, whichever photo was seen before.
      photo: { keyArgs: false },
    },
  },
  Forecasts: { fields: { daily: { merge: keepStored(mergeUpcomingDays) } } },
  ZarvoWeatherPollenForecasts: { fields: { daily: { merge: keepStored(mergeUpcomingDays) } } },
  ZarvoWeatherAirQualityForecasts: { fields: { hourly: { merge: keepStored(mergeDays) } } },
  ZarvoWeatherAirQualityIndex: {
    ...gathered,
    fields: { categories: { merge: keepStored(mergeCategories) } },
  },
  ZarvoWeatherAirQualityReading: { ...gathered, fields: { aqi: { merge: true } } },
  ZarvoWeatherAirQuality: gathered,
  ZarvoWeatherAirQualityConditions: gathered,
  ZarvoWeatherAirQualityCategory: gathered,
  ZarvoWeatherConditions: gathered,
  ZarvoWeatherWind: gathered,
  ZarvoWeatherMeasurement: gathered,
  ZarvoWeatherVisibility: gathered,
  ZarvoWeatherLocation: gathered,
};
