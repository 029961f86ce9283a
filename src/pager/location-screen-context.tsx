import type { OperationVariables, TypedDocumentNode, WatchQueryFetchPolicy } from '@apollo/client';
import { createContext, type PropsWithChildren, use } from 'react';
import { type Coordinates, useWeatherLocation } from '@/core/location';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { type ForecastPage, getPageQueryInput } from './forecast-pages';

type LocationScreenContextValue = {
  /** The position of the shown weather on the current-location page, else the saved place's centroid. */
  pageCoordinates: Coordinates | null;
  /** Null on the current-location page. */
  pageWoeid: number | null;
  /** Null on the current-location page until there is a fix. */
  pageQueryInput: WeatherQueryInput | null;
};

const LocationScreenContext = createContext<LocationScreenContextValue | null>(null);

type LocationScreenProviderProps = PropsWithChildren<{
  page: Pick<ForecastPage, 'type' | 'woeid'>;
  centroidCoordinates: Coordinates | null;
}>;

/** Provides a forecast page's place to everything inside it. */
export function LocationScreenProvider({ page, centroidCoordinates, children }: LocationScreenProviderProps) {
  const { location } = useWeatherLocation();
  const place = (page.type === 'current' && location?.coords) || centroidCoordinates;
  const { latitude, longitude } = place ?? {};
  const pageCoordinates = latitude !== undefined && longitude !== undefined ? { latitude, longitude } : null;
  const pageWoeid = page.woeid;
  const pageQueryInput = getPageQueryInput({ woeid: pageWoeid }, pageCoordinates);
  return (
    <LocationScreenContext value={{ pageCoordinates, pageWoeid, pageQueryInput }}>
      {children}
    </LocationScreenContext>
  );
}

export function useLocationScreen(): LocationScreenContextValue {
  const page = use(LocationScreenContext);
  if (!page) throw new Error('useLocationScreen must be used within a LocationScreenProvider');
  return page;
}

/** Queries a document for the page's place. Cache-only by default: the prefetch does the fetching. */
export function useLocationScreenWeatherQuery<Data, Variables extends OperationVariables>(
  document: TypedDocumentNode<Data, Variables>,
  { skip = false, fetchPolicy = 'cache-only' }: { skip?: boolean; fetchPolicy?: WatchQueryFetchPolicy } = {},
) {
  const { pageQueryInput } = useLocationScreen();
  const options = { variables: pageQueryInput ?? {}, skip: skip || pageQueryInput === null, fetchPolicy };
  // Every page document declares these variables, which the generic `Variables` cannot express.
  return useWeatherQuery(document, options as Parameters<typeof useWeatherQuery<Data, Variables>>[1]);
}
