import { useState, useSyncExternalStore } from 'react';
import { createListeners } from '@platform/listeners';

/** A provider's state. It lives outside React, so its operations always see the latest values. */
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

/** A proxy that records which fields are read, and is outdated once one of them changes. */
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
 * Subscribes to the fields that the component reads, and to no others: a reader of `savedLocations` does not re-render
 * when `selectedWoeid` changes. Destructure the result; spreading it reads every field.
 */
export function useStore<State extends object>(store: Store<State>): State {
  const [readView] = useState(() => createViewReader(store));
  return useSyncExternalStore(store.subscribe, readView);
}
