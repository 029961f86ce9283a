/*
 * Fetches the weather behind the condition sheets and shapes it into slices of `ConditionData`,
 * one per query. Each hook skips its request unless the place is known and the condition is one it
 * serves, so all of them can be called in the same render with the same arguments. The `now`
 * passed in decides which days have ended, and the query's `refetch` serves both the retry button
 * and the change of day. Prefixed result names keep the slices from overwriting one another when
 * they are merged.
 */
import { logHandledError } from '@/core/telemetry';
import { useUnitsPreference } from '@/core/units';
import {
  GetAirQualityDetailsDocument,
  GetConditionDetailsDocument,
  GetPollenDocument,
} from '@/graphql/documents';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import type { ConditionDetailType } from '../condition-types';
import { isSouthernHemisphere } from '../moon-artwork';
import type { ConditionData } from './condition-content';
import { dropEndedDays } from './ended-days';
import { useDayRollover, useUpcomingDays } from './use-day-rollover';

type Place = WeatherQueryInput | null;

/** `loading` turns true again during a refetch, so a retry without data shows the skeleton. */
const showingRetries = { notifyOnNetworkStatusChange: true };
/**
 * Cached data shows at once while a request brings newer data. The `as const` keeps the policy a
 * literal type, which the query options need.
 */
const revalidating = { ...showingRetries, fetchPolicy: 'cache-and-network' } as const;

/**
 * Shared by the fallbacks below, so missing data gives the same array on every render instead of a
 * new reference.
 */
const NO_DAYS = [] as const;

/** Humidity, UV index, visibility, wind and the moon. */
export function useForecastData(condition: ConditionDetailType, place: Place, now: number) {
  const { resolvedUnitSystem } = useUnitsPreference();
  const { data, loading, error, refetch } = useWeatherQuery(GetConditionDetailsDocument, {
    ...revalidating,
    // Tomorrow's daylight can last past midnight, into a third day.
    variables: { ...place, includeWind: condition === 'wind', hourlyToDay: condition === 'uvIndex' ? 2 : 1 },
    skip: !place || condition === 'airQuality' || condition === 'pollen',
  });
  const { location, forecasts } = data?.zarvoWeatherData ?? {};
  // The daily days come from the same query, so a refetch made through the hourly days renews them
  // too.
  const hourlyDays = useUpcomingDays(forecasts?.hourly?.days ?? NO_DAYS, now, refetch);
  const dailyDays = dropEndedDays(forecasts?.daily?.days ?? NO_DAYS, now);
  const timeZone = location?.timezoneId ?? undefined;
  return {
    hourlyDays,
    hourlyLoading: loading,
    hourlyError: Boolean(error),
    onRetry: () => void refetch(),
    windDays: hourlyDays,
    windTimeZone: timeZone,
    windDefaultUnit: resolvedUnitSystem === 'METRIC' ? 'kph' : 'mph',
    windLoading: loading,
    uvSunDays: dailyDays,
    moonDays: dailyDays,
    moonTimeZone: timeZone,
    moonIsSouthernHemisphere: isSouthernHemisphere(location?.latitude),
    moonLoading: loading,
  } satisfies ConditionData;
}

export function usePollenData(condition: ConditionDetailType, place: Place, now: number) {
  const { data, loading, error, refetch } = useWeatherQuery(GetPollenDocument, {
    ...showingRetries,
    fetchPolicy: 'cache-first',
    variables: place ?? {},
    skip: !place || condition !== 'pollen',
  });
  const fetchedDays = data?.zarvoWeatherData?.pollen?.forecasts?.daily?.days ?? NO_DAYS;
  return {
    pollenDays: useUpcomingDays(fetchedDays, now, refetch),
    pollenLoading: loading,
    pollenError: Boolean(error),
    onPollenRetry: () => void refetch(),
  } satisfies ConditionData;
}

export function useAirQualityData(condition: ConditionDetailType, place: Place, now: number) {
  const { data, loading, error, refetch } = useWeatherQuery(GetAirQualityDetailsDocument, {
    ...revalidating,
    variables: place ?? {},
    skip: !place || condition !== 'airQuality',
  });
  const airQuality = data?.zarvoWeatherData?.airQuality;
  // Compares places by value: two objects with the same fields in the same order give the same
  // key, and no place gives `"null"`.
  const locationKey = JSON.stringify(place);

  // A failed request can still resolve, with its failure in `error`, so that result is checked as
  // well. The stage tells a user's retry from an automatic refetch in the logs.
  function refetchAndReport(stage: 'retry' | 'day-rollover') {
    refetch().then(
      ({ error: failure }) => failure && logHandledError(failure, { feature: 'aqi-details', stage }),
      // With errorPolicy "all", only a request that was aborted rejects: its sheet has closed.
      () => {},
    );
  }

  // Without a first day or an end time, `Infinity` keeps the rollover from starting. A day that
  // ends at 1000 counts as ended from `now` = 1000 on.
  const [firstDay] = airQuality?.forecasts?.hourly?.days ?? [];
  useDayRollover((firstDay?.dayEndTime ?? Infinity) <= now, () => refetchAndReport('day-rollover'));

  return {
    airQuality,
    airQualityLocationKey: locationKey,
    airQualityLoading: loading,
    airQualityError: Boolean(error),
    onAirQualityRetry: () => refetchAndReport('retry'),
  } satisfies ConditionData;
}
