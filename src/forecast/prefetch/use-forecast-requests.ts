import type { ApolloClient, DocumentNode, OperationVariables } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { Image } from 'expo-image';
import { useSyncExternalStore } from 'react';
import { createForecastRequests } from './forecast-requests';

export type ForecastRequests = ReturnType<typeof createForecastRequests>;

const byClient = new WeakMap<ApolloClient, ForecastRequests>();

function getForecastRequests(client: ApolloClient): ForecastRequests {
  const requests = byClient.get(client) ?? createForecastRequests(client, (uri) => Image.prefetch(uri));
  byClient.set(client, requests);
  return requests;
}

/** One set per client, so that the prefetch knows the requests that were sent before the forecast screen mounted. */
export const useForecastRequests = (): ForecastRequests => getForecastRequests(useApolloClient());

/** Stays true after a recovery: a query gets the new data a tick later, and its caller would flicker meanwhile. */
export function useHasRequestFailed(query: DocumentNode, variables: OperationVariables): boolean {
  const { failures } = useForecastRequests();
  return useSyncExternalStore(failures.subscribe, () => failures.hasEverFailed({ query, variables }));
}
