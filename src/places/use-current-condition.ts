import type { Coordinates } from '@/core/location';
import { GetLocationConditionDocument } from '@/graphql/documents';
import type { LocationConditions } from '@/graphql/documents/location';
import { buildWeatherQueryInput, cacheFirst } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';

/** Fields that the response lacks are empty. */
export type CurrentConditionSummary = {
  condition: string;
  conditionIconName?: string;
  temperature: string;
  isLoading: boolean;
};

type Place = { woeid?: number; coordinates?: Coordinates };

export function summarizeConditions(
  conditions: LocationConditions | null | undefined,
  isLoading: boolean,
): CurrentConditionSummary {
  const { conditionText, conditionIconName, temperature } = conditions ?? {};
  return {
    condition: conditionText ?? '',
    conditionIconName: conditionIconName ?? undefined,
    temperature: temperature?.valueText ?? '',
    isLoading,
  };
}

/** Cache-first: the forecast prefetches this document for each of its pages. */
export function useLocationConditionQuery(place: Place) {
  return useWeatherQuery(GetLocationConditionDocument, cacheFirst(buildWeatherQueryInput(place)));
}

/** A place without coordinates never reports loading, so its card shows no skeleton. */
export function useCurrentCondition({ woeid, coordinates }: Place): CurrentConditionSummary {
  const { data, loading } = useLocationConditionQuery({ woeid, coordinates });
  return summarizeConditions(data?.zarvoWeatherData?.conditions, loading && coordinates !== undefined);
}
