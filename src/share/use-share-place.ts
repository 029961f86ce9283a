import { GetLocationConditionDocument } from '@/graphql/documents';
import type { GetLocationConditionQuery } from '@/graphql/generated/graphql';
import { cacheFirst, type WeatherQueryInput } from '@/graphql/query-input';
import type { At } from '@/graphql/response-types';
import { useWeatherQuery } from '@/graphql/use-weather-query';

export type SharePlace = At<GetLocationConditionQuery, 'zarvoWeatherData.location'>;

/** The place's page on the web site, on which every share link is built. */
export const getLinkUrl = (place: Pick<SharePlace, 'links'> | null | undefined): string | null =>
  place?.links?.zarvo?.url || null;

export function useSharePlace(input: WeatherQueryInput | null, { cacheOnly = false } = {}) {
  const { data, loading, error } = useWeatherQuery(GetLocationConditionDocument, {
    ...cacheFirst(input),
    ...(cacheOnly && { fetchPolicy: 'cache-only' }),
  });
  const place = data?.zarvoWeatherData?.location;
  return {
    place,
    linkUrl: getLinkUrl(place),
    /** The service has described the place, or has answered that there is none. */
    isKnown: Boolean(place) || (Boolean(data) && !error),
    loading,
  };
}
