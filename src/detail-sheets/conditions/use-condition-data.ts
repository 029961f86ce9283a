import { useState } from 'react';
import { logHandledError } from '@/core/telemetry';
import { useUnitsPreference } from '@/core/units';
import {
  GetAirQualityDetailsDocument,
  GetConditionDetailsDocument,
  GetPollenDocument,
} from '@/graphql/documents';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { getAirQualityDay } from '../air-quality-days';
import type { ConditionDetailType } from '../condition-types';
import { isSouthernHemisphere } from '../moon-artwork';
import type { ConditionData } from './condition-content';
import { useDayRollover } from './use-day-rollover';

type Place = WeatherQueryInput | null;

/** `loading` turns true again during a refetch, so a retry shows the skeleton. */
const revalidating = { fetchPolicy: 'cache-and-network', notifyOnNetworkStatusChange: true } as const;

/** The error card already shows that the retry failed. */
const ignore = () => {};

/** Humidity, UV index, visibility, wind and the moon. */
export function useForecastData(condition: ConditionDetailType, place: Place) {
  const { resolvedUnitSystem } = useUnitsPreference();
  const { data, loading, error, refetch } = useWeatherQuery(GetConditionDetailsDocument, {
    ...revalidating,
    // Tomorrow's daylight can last past midnight, into a third day.
    variables: { ...place, includeWind: condition === 'wind', hourlyToDay: condition === 'uvIndex' ? 2 : 1 },
    skip: !place || condition === 'airQuality' || condition === 'pollen',
  });
  const { location, forecasts } = data?.zarvoWeatherData ?? {};
  const hourlyDays = forecasts?.hourly?.days ?? [];
  const dailyDays = forecasts?.daily?.days ?? [];
  const timeZone = location?.timezoneId ?? undefined;
  return {
    hourlyDays,
    hourlyLoading: loading,
    hourlyError: Boolean(error),
    onRetry: () => void refetch().catch(ignore),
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

export function usePollenData(condition: ConditionDetailType, place: Place) {
  const { data, loading, error, refetch } = useWeatherQuery(GetPollenDocument, {
    fetchPolicy: 'cache-first',
    notifyOnNetworkStatusChange: false,
    variables: place ?? {},
    skip: !place || condition !== 'pollen',
  });
  // Without network status updates, `loading` stays false during a refetch.
  const [isRetrying, setIsRetrying] = useState(false);

  async function retry() {
    setIsRetrying(true);
    await refetch().catch(ignore);
    setIsRetrying(false);
  }

  return {
    pollenDays: data?.zarvoWeatherData?.pollen?.forecasts?.daily?.days ?? [],
    pollenLoading: loading || isRetrying,
    pollenError: Boolean(error),
    onPollenRetry: () => void retry(),
  } satisfies ConditionData;
}

export function useAirQualityData(condition: ConditionDetailType, place: Place, now: number) {
  const skip = !place || condition !== 'airQuality';
  const { data, loading, error, refetch } = useWeatherQuery(GetAirQualityDetailsDocument, {
    ...revalidating,
    variables: place ?? {},
    skip,
  });
  const airQuality = data?.zarvoWeatherData?.airQuality;
  const locationKey = JSON.stringify(place);

  function refetchAndReport(stage: 'retry' | 'day-rollover') {
    const report = (failure: unknown) => logHandledError(failure, { feature: 'aqi-details', stage });
    // With errorPolicy "all" a failed request resolves, with the error in its result.
    refetch().then((result) => result.error && report(result.error), report);
  }

  useDayRollover({
    locationKey: skip ? null : locationKey,
    dayEndTime: getAirQualityDay(airQuality?.forecasts?.hourly?.days ?? [], 'today', now)?.dayEndTime,
    now,
    onRollover: () => refetchAndReport('day-rollover'),
  });

  return {
    airQuality,
    airQualityLocationKey: locationKey,
    airQualityLoading: loading,
    airQualityError: Boolean(error),
    onAirQualityRetry: () => refetchAndReport('retry'),
  } satisfies ConditionData;
}
