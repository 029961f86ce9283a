import type { ApolloClient } from '@apollo/client';
import { canonicalStringify } from '@apollo/client/utilities';
import { backgroundRequest } from '@/graphql/link-chain/outage-links';
import { getOperationName } from '@/graphql/operation-name';
import { getResponseAge } from '@/graphql/response-age';
import { createFailedRequests } from './failed-requests';
import type { WeatherData, WeatherRequest } from './page-documents';

export type FetchOptions = {
  /** The greatest age of a cached response that is used. A request that has failed counts as older than any. */
  maxAgeMs?: number;
  /** Its failure counts as no outage. */
  isBackground?: boolean;
};

/** Any cached response, also one that errors have left partial. */
export const ANY_AGE = Infinity;
/** No cached response. */
export const REFETCH = -1;

/** Decides between cache and network, sends equal requests once, and remembers which have failed. */
export function createWeatherRequests(client: ApolloClient) {
  const failures = createFailedRequests();
  const inFlight = new Map<string, Promise<WeatherData | undefined>>();

  async function send(request: WeatherRequest, isBackground: boolean) {
    const { data, error } = await client
      .query({
        ...request,
        fetchPolicy: 'network-only',
        errorPolicy: 'all',
        context: isBackground ? { ...backgroundRequest, queryDeduplication: false } : undefined,
      })
      .catch((thrown: unknown) => ({ data: undefined, error: thrown }));
    failures.record(request, { hasFailed: Boolean(error) || !data?.zarvoWeatherData });
    return data;
  }

  /** Apollo sends equal requests once, but writes, reads and masks the response again for each caller. */
  function sendOnce(request: WeatherRequest, isBackground: boolean) {
    const key = canonicalStringify([getOperationName(request.query), request.variables]);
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
    async fetch(request: WeatherRequest, { maxAgeMs = ANY_AGE, isBackground = false }: FetchOptions = {}) {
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
