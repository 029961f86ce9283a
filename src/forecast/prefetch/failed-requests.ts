import { createStore } from '@/core/store';
import { type CachedQuery, getRequestKey } from '@/graphql/request-key';

type Failure = { key: string; hasRecovered: boolean };

/**
 * The prefetch requests that have failed, wholly or in part, and those whose response is late. A page's cache-only
 * queries never see these errors. Kept outside React, because every render of the forecast screen starts a warm-up.
 */
export function createFailedRequests() {
  const store = createStore<{ failures: Failure[] }>({ failures: [] });
  function find(request: CachedQuery) {
    const key = getRequestKey(request);
    return store.get().failures.find((other) => other.key === key);
  }

  return {
    subscribe: store.subscribe,
    hasEverFailed: (request: CachedQuery) => find(request) !== undefined,
    isFailing: (request: CachedQuery) => find(request)?.hasRecovered === false,
    record(request: CachedQuery, { hasFailed }: { hasFailed: boolean }) {
      const known = find(request);
      if (!known && !hasFailed) return;
      const others = store.get().failures.filter((other) => other !== known);
      store.set({ failures: [...others, { key: getRequestKey(request), hasRecovered: !hasFailed }] });
    },
  };
}
