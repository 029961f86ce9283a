import type { Coordinates } from '@/core/location';
import { GetLocationConditionDocument } from '@/graphql/documents';
import type { GetLocationConditionQuery } from '@/graphql/generated/graphql';
import { buildWeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';

/** The weather of a place in a few words. What the service has not told is empty. */
export type CurrentCondition = {
  condition: string;
  conditionIconName?: string;
  temperature: string;
  isLoading: boolean;
};

type Place = { woeid?: number; coordinates?: Coordinates };

function toCurrentCondition(
  conditions: NonNullable<GetLocationConditionQuery['zarvoWeatherData']>['conditions'] | undefined,
  isLoading: boolean,
): CurrentCondition {
  const { conditionText, conditionIconName, temperature } = conditions ?? {};
  const isComplete = Boolean(conditionText && conditionIconName && temperature?.valueText);
  return {
    condition: conditionText ?? '',
    conditionIconName: conditionIconName ?? undefined,
    temperature: temperature?.valueText ?? '',
    isLoading: isLoading && !isComplete,
  };
}

/** What the service knows of a place: from the cache if it is there, which the forecast fills beforehand. */
export function useCurrentCondition({ woeid, coordinates }: Place) {
  const input = buildWeatherQueryInput({ woeid, coordinates });
  const { data, loading } = useWeatherQuery(GetLocationConditionDocument, {
    variables: input ?? {},
    fetchPolicy: 'cache-first',
    skip: !input,
  });
  const { location, conditions } = data?.zarvoWeatherData ?? {};
  return {
    location,
    isLocationLoading: loading && !location,
    // A place without coordinates shows its weather when it comes, and no placeholder before.
    weather: toCurrentCondition(conditions, loading && coordinates !== undefined),
  };
}
