import type { ApolloClient } from '@apollo/client';
import { backgroundRequest } from '@/graphql/link-chain/outage-links';
import { getRequestKey } from '@/graphql/request-key';
import { getResponseAge, isResponseNew } from '@/graphql/response-age';
import { createFailedRequests } from './failed-requests';
import type { WeatherData, WeatherRequest } from './page-documents';

export type FetchOptions = {
  /** The greatest age of a cached response that is used. A request that has failed counts as older than any. */
  maxAgeMs?: number;
  /** Its failure counts as no outage. */
  isBackground?: boolean;
  /** Leaves a request that has failed to the retries. */
  skipsFailing?: boolean;
};

/** The longest that other requests, and the cards, wait for a response. */
export const LATEST_RESPONSE_MS = 5000;

/** Any cached response, also one that errors have left partial. */
export const ANY_AGE = Infinity;
/** No cached response. */
export const REFETCH = -1;

/** Decides between cache and network, sends equal requests once, and remembers which have failed. */
export function createWeatherRequests(client: ApolloClient) {
  const failures = createFailedRequests();
  const inFlight = new Map<string, Promise<WeatherData | undefined>>();

  async function send(request: WeatherRequest, isBackground: boolean) {
    // Until its response arrives, a request that hangs must not hold back more than one that has failed.
    const timer = setTimeout(() => failures.record(request, { hasFailed: true }), LATEST_RESPONSE_MS);
    const { data, error } = await client
      .query({
        ...request,
        fetchPolicy: 'network-only',
        errorPolicy: 'all',
        context: isBackground ? { ...backgroundRequest, queryDeduplication: false } : undefined,
      })
      .catch((thrown: unknown) => ({ data: undefined, error: thrown }));
    clearTimeout(timer);
    // A response can lack weather without any error. The data is then what was cached before.
    failures.record(request, { hasFailed: Boolean(error) || !isResponseNew(client, request) });
    return data;
  }

  /** Apollo sends equal requests once, but writes and reads the response again for each caller. */
  function sendOnce(request: WeatherRequest, isBackground: boolean) {
    const key = getRequestKey(request);
    // The failure of a background request would be missed by a caller that shows it.
    const ownKey = isBackground ? `${key} in the background` : key;
    const known = inFlight.get(key) ?? inFlight.get(ownKey);
    if (known) return known;
    const response = send(request, isBackground).finally(() => inFlight.delete(ownKey));
    inFlight.set(ownKey, response);
    return response;
  }

  const isOlderThan = (maxAgeMs: number, request: WeatherRequest) =>
    (failures.isFailing(request) ? Infinity : getResponseAge(client, request)) > maxAgeMs;

  return {
    failures,
    isOlderThan,

    /** Resolves with the data, which errors may have left partial, or with nothing. */
    async fetch(
      request: WeatherRequest,
      { maxAgeMs = ANY_AGE, isBackground = false, skipsFailing = false }: FetchOptions = {},
    ) {
      if (skipsFailing && failures.isFailing(request)) return undefined;
      // Read here and not by the fetch policy: a cache hit must not pass for a request that succeeded.
      const cached = isOlderThan(maxAgeMs, request) ? null : client.readQuery(request);
      return cached ?? sendOnce(request, isBackground);
    },

    isCached: (request: WeatherRequest) => !failures.isFailing(request) && client.readQuery(request) !== null,

    async untilNoneInFlight() {
      while (inFlight.size > 0) await Promise.all(inFlight.values());
    },
  };
}
