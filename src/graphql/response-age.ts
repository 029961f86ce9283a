import type { ApolloClient, DocumentNode, OperationVariables } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useSyncExternalStore } from 'react';
import type { CachedQuery } from './request-key';
import type { WeatherCache } from './weather-cache';

/** Weather older than this is refetched, and stays on screen until the response arrives. */
export const STALE_MS = 10 * 60_000;

/** The milliseconds since the latest response to a query was requested; infinite if something in it has ended. */
export const getResponseAge = ({ cache }: ApolloClient, query: CachedQuery): number =>
  (cache as WeatherCache).getResponseAge(query);

/** Whether the latest response to a query has replaced all that was stored for it. */
export const isResponseNew = ({ cache }: ApolloClient, query: CachedQuery): boolean =>
  (cache as WeatherCache).isResponseNew(query);

/** Whether something has ended since the response to a query, so that it must be requested again. */
export function useHasEnded(query: DocumentNode, variables: OperationVariables): boolean {
  const cache = useApolloClient().cache as WeatherCache;
  const subscribe = (listener: () => void) => cache.onTick(listener);
  return useSyncExternalStore(subscribe, () => cache.hasEnded({ query, variables }));
}
