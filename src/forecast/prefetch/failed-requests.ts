import type { DocumentNode, OperationVariables } from '@apollo/client';
import { canonicalStringify } from '@apollo/client/utilities';
import { createContext, use, useSyncExternalStore } from 'react';
import { createStore } from '@/core/store';

type Request = { query: DocumentNode; variables: OperationVariables };

/**
 * The prefetch requests whose latest attempt failed, wholly or in part. A page's cache-only queries never see these
 * errors. Kept outside React, because every render of the forecast screen starts a warm-up.
 */
export function createFailedRequests() {
  const store = createStore<{ failed: { query: DocumentNode; key: string }[] }>({ failed: [] });
  function find({ query, variables }: Request) {
    const key = canonicalStringify(variables);
    return store.get().failed.find((other) => other.query === query && other.key === key);
  }

  return {
    subscribe: store.subscribe,
    has: (request: Request) => find(request) !== undefined,
    add(request: Request) {
      if (find(request)) return;
      const entry = { query: request.query, key: canonicalStringify(request.variables) };
      store.set({ failed: [...store.get().failed, entry] });
    },
    delete(request: Request) {
      const entry = find(request);
      if (entry) store.set({ failed: store.get().failed.filter((other) => other !== entry) });
    },
  };
}

export const FailedRequestsContext = createContext(createFailedRequests());

/** Stays true during a retry, until a response without errors arrives. */
export function useHasRequestFailed(query: DocumentNode, variables: OperationVariables): boolean {
  const failures = use(FailedRequestsContext);
  return useSyncExternalStore(failures.subscribe, () => failures.has({ query, variables }));
}
