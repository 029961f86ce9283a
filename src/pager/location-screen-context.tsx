import type { OperationVariables, TypedDocumentNode, WatchQueryFetchPolicy } from '@apollo/client';
import { createContext, type PropsWithChildren, use } from 'react';
import { type Coordinates, useLocation } from '@/core/location';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { type ForecastPage, getPageQueryInput } from './forecast-pages';

type LocationScreenContextValue = {
  /** Where the page's place lies: the device's position on the page of the current location. */
  pageCoordinates: Coordinates | null;
  /** Null on the page of the current location. */
  pageWoeid: number | null;
  /** Null on the current-location page until there is a fix. */
  pageQueryInput: WeatherQueryInput | null;
};

const LocationScreenContext = createContext<LocationScreenContextValue | null>(null);

type LocationScreenProviderProps = PropsWithChildren<{
  page: Pick<ForecastPage, 'type' | 'woeid'>;
  centroidCoordinates: Coordinates | null;
}>;

/** Tells everything inside a forecast page which place it belongs to. */
export function LocationScreenProvider({ page, centroidCoordinates, children }: LocationScreenProviderProps) {
  const { location } = useLocation();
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

/**
 * Reads a weather document for the page's place: from the cache alone, unless the caller asks for more. What the
 * prefetch and the refreshes have stored is what a page shows.
 */
export function useLocationScreenWeatherQuery<Data, Variables extends OperationVariables>(
  document: TypedDocumentNode<Data, Variables>,
  { skip = false, fetchPolicy = 'cache-only' }: { skip?: boolean; fetchPolicy?: WatchQueryFetchPolicy } = {},
) {
  const { pageQueryInput } = useLocationScreen();
  const options = { variables: pageQueryInput ?? {}, skip: skip || pageQueryInput === null, fetchPolicy };
  // Every document of a page takes its place by these names, which the compiler cannot know for all of them.
  return useWeatherQuery(document, options as Parameters<typeof useWeatherQuery<Data, Variables>>[1]);
}
