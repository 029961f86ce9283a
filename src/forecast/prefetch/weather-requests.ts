import type { ApolloClient } from '@apollo/client';
import { canonicalStringify } from '@apollo/client/utilities';
import { getOperationName } from '@/graphql/operation-name';
import { createFailedRequests } from './failed-requests';
import type { WeatherData, WeatherRequest } from './page-documents';

/** "retry-failed" also repeats a request whose cached response was partial. */
export type WarmUpPolicy = 'cache-first' | 'retry-failed';
/** "unless-recent" does not repeat a request that has just succeeded. */
export type RefreshPolicy = 'network-only' | 'unless-recent';
export type RequestPolicy = WarmUpPolicy | RefreshPolicy;

/** Long enough for the refresh that follows a launch to reuse the responses of that launch. */
const RECENT_MS = 10_000;

const keyOf = ({ query, variables }: WeatherRequest) =>
  canonicalStringify([getOperationName(query), variables]);

/** Decides between cache and network, sends equal requests once, and remembers which have failed. */
export function createWeatherRequests(client: ApolloClient) {
  const failures = createFailedRequests();
  const inFlight = new Map<string, Promise<WeatherData | undefined>>();
  const successTimes = new Map<string, number>();

  async function send(request: WeatherRequest) {
    const { data, error } = await client
      .query({ ...request, fetchPolicy: 'network-only', errorPolicy: 'all' })
      .catch((thrown: unknown) => ({ data: undefined, error: thrown }));
    failures.record(request, { hasFailed: Boolean(error) });
    if (!error) successTimes.set(keyOf(request), Date.now());
    return data;
  }

  /** Apollo sends equal requests once, but writes, reads and masks the response again for each caller. */
  function sendOnce(request: WeatherRequest) {
    const key = keyOf(request);
    const response = inFlight.get(key) ?? send(request).finally(() => inFlight.delete(key));
    inFlight.set(key, response);
    return response;
  }

  function mayUseCache(request: WeatherRequest, policy: RequestPolicy): boolean {
    switch (policy) {
      case 'cache-first':
        return true;
      case 'retry-failed':
        return !failures.isFailing(request);
      case 'unless-recent':
        return Math.abs(Date.now() - (successTimes.get(keyOf(request)) ?? 0)) < RECENT_MS;
      case 'network-only':
        return false;
    }
  }

  return {
    failures,

    /** Resolves with the data, which errors may have left partial, or with nothing. */
    async fetch(request: WeatherRequest, policy: RequestPolicy) {
      // Read here and not by the fetch policy: a cache hit must not pass for a request that succeeded.
      const cached = mayUseCache(request, policy) ? client.readQuery(request) : null;
      return cached ?? sendOnce(request);
    },

    isCached: (request: WeatherRequest) => !failures.isFailing(request) && client.readQuery(request) !== null,

    async untilNoneInFlight() {
      while (inFlight.size > 0) await Promise.all(inFlight.values());
    },
  };
}
