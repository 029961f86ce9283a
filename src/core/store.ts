import { useState, useSyncExternalStore } from 'react';
import { createListeners } from '@packages/platform/listeners';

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

/** What a component sees of a state. It moves on to a later one, unless a field that was read differs in that. */
function createView<State extends object>(initial: State) {
  let state = initial;
  const read = new Set<PropertyKey>();
  const fields = new Proxy(initial, {
    get(_, field) {
      read.add(field);
      return Reflect.get(state, field);
    },
  });
  function follow(latest: State): boolean {
    const isSame = [...read].every((field) =>
      Object.is(Reflect.get(latest, field), Reflect.get(state, field)),
    );
    if (isSame) state = latest;
    return isSame;
  }
  return { fields, follow };
}

function createViewReader<State extends object>(store: Store<State>) {
  let view = createView(store.get());
  return () => {
    if (!view.follow(store.get())) view = createView(store.get());
    return view.fields;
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
