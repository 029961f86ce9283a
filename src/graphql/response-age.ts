import type { ApolloClient, DocumentNode, OperationVariables } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useSyncExternalStore } from 'react';
import { onClockTick } from '@packages/platform/clock-tick';
import type { CachedQuery, WeatherCache } from './weather-cache';

/** Weather older than this is refetched, and stays on screen until the response arrives. */
export const STALE_MS = 10 * 60_000;

/** The milliseconds since the latest response to a query; infinite if unknown. */
export const getResponseAge = ({ cache }: ApolloClient, query: CachedQuery): number =>
  (cache as WeatherCache).getResponseAge(query);

/** Turns true within a minute, without another response. */
export function useIsResponseOlderThan(
  maxAgeMs: number,
  query: DocumentNode,
  variables: OperationVariables,
): boolean {
  const client = useApolloClient();
  return useSyncExternalStore(onClockTick, () => getResponseAge(client, { query, variables }) > maxAgeMs);
}
