import type { DocumentNode, OperationVariables } from '@apollo/client';
import { canonicalStringify } from '@apollo/client/utilities';
import { createStore } from '@/core/store';

type Request = { query: DocumentNode; variables: OperationVariables };

type Failure = { query: DocumentNode; key: string; hasRecovered: boolean };

/**
 * The prefetch requests that have failed, wholly or in part, and those whose response is late. A page's cache-only
 * queries never see these errors. Kept outside React, because every render of the forecast screen starts a warm-up.
 */
export function createFailedRequests() {
  const store = createStore<{ failures: Failure[] }>({ failures: [] });
  function find({ query, variables }: Request) {
    const key = canonicalStringify(variables);
    return store.get().failures.find((other) => other.query === query && other.key === key);
  }

  return {
    subscribe: store.subscribe,
    hasEverFailed: (request: Request) => find(request) !== undefined,
    isFailing: (request: Request) => find(request)?.hasRecovered === false,
    record(request: Request, { hasFailed }: { hasFailed: boolean }) {
      const known = find(request);
      if (!known && !hasFailed) return;
      const others = store.get().failures.filter((other) => other !== known);
      const key = canonicalStringify(request.variables);
      store.set({ failures: [...others, { query: request.query, key, hasRecovered: !hasFailed }] });
    },
  };
}
