export type Listeners<Args extends unknown[]> = {
  /**
   * Returns the unsubscribe function. A listener that is subscribed twice is called once, until both have unsubscribed:
   * the React Compiler can give two components the same one.
   */
  subscribe: (listener: (...args: Args) => void) => () => void;
  /** Calls the listeners synchronously, in the order of subscription. Nothing is replayed to later ones. */
  emit: (...args: Args) => void;
};

/** By default a listener's exception reaches the caller of `emit`. With `ignoreErrors` the other listeners still run. */
export function createListeners<Args extends unknown[] = []>({ ignoreErrors = false } = {}): Listeners<Args> {
  const subscriptions = new Set<{ listener: (...args: Args) => void }>();
  return {
    subscribe(listener) {
      const subscription = { listener };
      subscriptions.add(subscription);
      return () => void subscriptions.delete(subscription);
    },
    emit(...args) {
      const called = new Set();
      for (const { listener } of subscriptions) {
        if (called.has(listener)) continue;
        called.add(listener);
        try {
          listener(...args);
        } catch (error) {
          if (!ignoreErrors) throw error;
        }
      }
    },
  };
}
