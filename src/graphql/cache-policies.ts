import type { FieldMergeFunction, FieldPolicy, TypePolicies } from '@apollo/client';
import { mergeUpcomingDays, readCompleteDays } from './day-lists';
import { HAS_ERRORS_EXTENSION } from './link-chain/normalize-response';

type Category = { kind?: string | null } | null;

/** The incoming list in its order, each category merged over the stored one of the same kind. */
const mergeCategories = (stored: readonly Category[] = [], incoming: readonly Category[]) =>
  incoming.map(
    (category) => category && { ...stored.find((other) => other?.kind === category.kind), ...category },
  );

type Fields = Record<string, unknown>;
type Merge<Value> = (
  stored: Value | undefined,
  incoming: Value,
  options: Parameters<FieldMergeFunction>[2],
) => Value;

/** A null beside errors is a failed resolver. Without errors it means that there is none. */
const hasErrors = ({ extensions }: Parameters<FieldMergeFunction>[2]) =>
  Boolean(extensions?.[HAS_ERRORS_EXTENSION]);

/** Field by field. A failed one keeps its stored value, and so do `forecasts`, which several documents fill. */
const combine: Merge<Fields> = (stored = {}, incoming, options) => {
  const kept = Object.entries(stored).filter(
    ([field]) => incoming[field] === null && (field === 'forecasts' || hasErrors(options)),
  );
  return { ...stored, ...incoming, ...Object.fromEntries(kept) };
};

/**
 * For a field that several documents fill: a null never evicts it. Merges into `existingData`, because during a
 * refetch Apollo hides `existing`, as if the refetched query were the only writer.
 */
const keepStored =
  <Value>(merge: Merge<Value>): FieldMergeFunction =>
  (_existing, incoming: Value | null, options) =>
    incoming === null
      ? ((options.existingData as Value | undefined) ?? null)
      : merge((options.existingData as Value | null | undefined) ?? undefined, incoming, options);

const mergeShared = keepStored(combine);

const mergeUnlessGone: FieldMergeFunction = (existing, incoming, options) =>
  incoming === null && !hasErrors(options) ? null : mergeShared(existing, incoming, options);

/** Not normalised: the object stays inside its parent and is merged there field by field. */
const embedded = { keyFields: false, merge: true } as const;

const dayList: FieldPolicy = {
  // One entry for each set of arguments, as without a policy. With `read` and `merge`, Apollo would keep only one.
  keyArgs: (args) => Object.keys(args ?? {}),
  merge: keepStored(mergeUpcomingDays),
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
      location: { merge: mergeUnlessGone },
      conditions: { merge: mergeUnlessGone },
      airQuality: { merge: mergeUnlessGone },
      forecasts: { merge: mergeShared },
      pollen: { merge: mergeShared },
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
    fields: { categories: { merge: keepStored(mergeCategories) } },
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
