import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { Image } from 'expo-image';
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
