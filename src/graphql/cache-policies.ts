import type { FieldMergeFunction, TypePolicies } from '@apollo/client';
import { mergeUpcomingDays, readCompleteDays } from './day-lists';
import { HAS_ERRORS_EXTENSION } from './link-chain/normalize-response';

type Category = { kind?: string | null } | null;

/** The incoming list in its order, each category merged over the stored one of the same kind. */
const mergeCategories = (stored: readonly Category[] = [], incoming: readonly Category[]) =>
  incoming.map(
    (category) => category && { ...stored.find((other) => other?.kind === category.kind), ...category },
  );

const combine = (stored: object | undefined, incoming: object) => ({ ...stored, ...incoming });

/**
 * For a field that several documents fill: a null never evicts it. Merges into `existingData`, because during a
 * refetch Apollo hides `existing`, as if the refetched query were the only writer.
 */
const keepStored =
  <Value>(merge: (stored: Value | undefined, incoming: Value) => Value): FieldMergeFunction =>
  (_existing, incoming: Value | null, { existingData }) =>
    incoming === null
      ? ((existingData as Value | undefined) ?? null)
      : merge((existingData as Value | null | undefined) ?? undefined, incoming);

const mergeShared = keepStored(combine);

/** A null beside errors is a failed resolver and keeps the stored value. Without errors it means there is none. */
const mergeUnlessGone: FieldMergeFunction = (existing, incoming, options) =>
  incoming === null && !options.extensions?.[HAS_ERRORS_EXTENSION]
    ? null
    : mergeShared(existing, incoming, options);

/** Not normalised: the object stays inside its parent and is merged there field by field. */
const embedded = { keyFields: false, merge: true } as const;

const upcomingDays = { merge: keepStored(mergeUpcomingDays) };
const dayList = { fields: { days: { read: readCompleteDays } } };

/** One place, language and unit system is one object in the cache, which many documents fill together. */
export const cacheTypePolicies: TypePolicies = {
  Query: {
    fields: {
      // A new time window replaces the previous one. Without a policy, Apollo warns of lost data.
      zarvoWeatherMap: { merge: false },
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
  Forecasts: { fields: { daily: upcomingDays } },
  ZarvoWeatherDailyForecast: dayList,
  ZarvoWeatherPollen: { fields: { forecasts: { merge: mergeShared } } },
  ZarvoWeatherPollenForecasts: { fields: { daily: upcomingDays } },
  ZarvoWeatherPollenDailyForecast: dayList,
  ZarvoWeatherAirQuality: { ...embedded, fields: { forecasts: { merge: mergeShared } } },
  ZarvoWeatherAirQualityForecasts: { fields: { hourly: upcomingDays } },
  ZarvoWeatherAirQualityHourlyForecast: dayList,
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
  ZarvoWeatherLocation: embedded,
  ZarvoWeatherArea: embedded,
};
