import type { FieldMergeFunction, FieldPolicy, TypePolicies } from '@apollo/client';
import { mergeUpcomingDays, readCompleteDays } from './day-lists';

type Category = { kind?: string | null } | null;

/**
 * The incoming list in its order, each category merged over the stored one of the same kind. One that has failed is
 * replaced by a stored one that the others lack: the kinds of an index do not change.
 */
function mergeCategories(stored: readonly Category[] = [], incoming: readonly Category[]) {
  const kinds = incoming.map((category) => category?.kind);
  const lacking = stored.filter((category) => category?.kind && !kinds.includes(category.kind));
  return incoming.map((category) =>
    category?.kind
      ? { ...stored.find((other) => other?.kind === category.kind), ...category }
      : (lacking.shift() ?? category),
  );
}

/** Merges into `existingData`: during a refetch Apollo hides `existing`, as if the query were the only writer. */
const mergeStored =
  <Value>(merge: (stored: Value | undefined, incoming: Value) => Value): FieldMergeFunction =>
  (_existing, incoming: Value | null, { existingData }) =>
    incoming && merge((existingData as Value | null | undefined) ?? undefined, incoming);

/** Not normalised: the object stays inside its parent and is merged there field by field. */
const embedded = { keyFields: false, merge: true } as const;

const dayList: FieldPolicy = {
  // One entry for each set of arguments, as without a policy. With `read` and `merge`, Apollo would keep only one.
  keyArgs: (args) => Object.keys(args ?? {}),
  merge: mergeStored(mergeUpcomingDays),
  read: readCompleteDays,
};

/**
 * One place, language and unit system is one object in the cache, which many documents fill together. A policy for a
 * type that the service does not have would go unnoticed, so only types whose names are certain have one.
 */
export const cacheTypePolicies: TypePolicies = {
  Query: {
    fields: {
      // A map holds the frames of several time windows. Replaced, it would lose those that another radar shows.
      zarvoWeatherMap: { merge: true },
      zarvoWeatherData: {
        // Without `region`: `langLink` adds it to the request, so cache reads do not have it.
        keyArgs: ['input', ['latitude', 'longitude', 'query', 'unit', 'woeid', 'lang']],
        merge: true,
      },
    },
  },
  ZarvoWeatherData: {
    ...embedded,
    fields: {
      forecasts: { merge: true },
      pollen: { merge: true },
      // One photo per place, whatever `lastSeenPhotoId` was sent.
      photo: { keyArgs: false },
    },
  },
  Forecasts: { fields: { daily: dayList } },
  ZarvoWeatherPollenForecasts: { ...embedded, fields: { daily: dayList } },
  ZarvoWeatherAirQuality: embedded,
  ZarvoWeatherAirQualityForecasts: { ...embedded, fields: { hourly: dayList } },
  ZarvoWeatherAirQualityIndex: {
    ...embedded,
    fields: { categories: { merge: mergeStored(mergeCategories) } },
  },
  ZarvoWeatherAirQualityReading: { ...embedded, fields: { aqi: { merge: true } } },
  ZarvoWeatherAirQualityConditions: embedded,
  ZarvoWeatherAirQualityCategory: embedded,
  ZarvoWeatherConditions: embedded,
  ZarvoWeatherWind: embedded,
  ZarvoWeatherMeasurement: embedded,
  ZarvoWeatherVisibility: embedded,
  ZarvoWeatherLocation: {
    ...embedded,
    fields: { town: { merge: true }, region: { merge: true }, country: { merge: true } },
  },
};
