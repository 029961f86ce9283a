import { useState, useSyncExternalStore } from 'react';
import { createListeners } from '@platform/listeners';

/** The state of an application-wide holder. It lives outside React, so operations always find the latest state. */
export type Store<State extends object> = {
  get: () => State;
  set: (change: Partial<State>) => void;
  subscribe: (listener: () => void) => () => void;
};

export function createStore<State extends object>(initial: State): Store<State> {
  let state = initial;
  const listeners = createListeners();
  return {
    get: () => state,
    set(change) {
      state = { ...state, ...change };
      listeners.emit();
    },
    subscribe: listeners.subscribe,
  };
}

/** A view of the state that notes which fields are read through it, and is outdated when one of these changes. */
function createView<State extends object>(store: Store<State>) {
  const read = new Map<PropertyKey, unknown>();
  const state = new Proxy(store.get(), {
    get(_, field) {
      const value: unknown = Reflect.get(store.get(), field);
      if (!read.has(field)) read.set(field, value);
      return value;
    },
  });
  const isOutdated = () =>
    [...read].some(([field, value]) => !Object.is(Reflect.get(store.get(), field), value));
  return { state, isOutdated };
}

function createViewReader<State extends object>(store: Store<State>) {
  let view = createView(store);
  return () => {
    if (view.isOutdated()) view = createView(store);
    return view.state;
  };
}

/**
 * The state of a holder for a component, which draws again only when a field that it has read changes: who reads
 * the saved places is not disturbed by a swipe that selects another one.
 */
export function useStore<State extends object>(store: Store<State>): State {
  const [readView] = useState(() => createViewReader(store));
  return useSyncExternalStore(store.subscribe, readView);
}
