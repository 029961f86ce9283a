export type Listeners<Args extends unknown[]> = {
  /** Returns the unsubscribe function. A listener that is subscribed twice is called once. */
  subscribe: (listener: (...args: Args) => void) => () => void;
  /** Calls the listeners synchronously, in the order of subscription. Nothing is replayed to later ones. */
  emit: (...args: Args) => void;
};

/** By default a listener's exception reaches the caller of `emit`. With `ignoreErrors` the other listeners still run. */
export function createListeners<Args extends unknown[] = []>({ ignoreErrors = false } = {}): Listeners<Args> {
  const listeners = new Set<(...args: Args) => void>();
  return {
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    emit(...args) {
      for (const listener of listeners) {
        try {
          listener(...args);
        } catch (error) {
          if (!ignoreErrors) throw error;
        }
      }
    },
  };
}
