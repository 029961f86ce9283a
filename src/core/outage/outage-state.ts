import { createStore, type Store } from '@/core/store';
import { type OutageEvent, subscribeOutageEvents } from './outage-events';

type Failure = 'no-internet' | 'service-error';

export type OutageStatus = { shown: 'none' | Failure };
export type OutageState = OutageStatus['shown'] | 'kill-switch';

/** On once the service no longer accepts this build. Nothing but an update ends that, so it outlives the providers. */
export const killSwitch = createStore({ isOn: false });

/** A failure shows only when no success follows within this time. */
const DEBOUNCE_MS = 3000;

/** A service error is the more specific failure, so a network error does not replace it at once. */
const outranks = (current: OutageState | undefined, failure: Failure) =>
  current === 'service-error' && failure === 'no-internet';

/** Feeds outage events into the store. Returns the clean-up. */
export function watchOutages(store: Store<OutageStatus>): () => void {
  let pending: Failure | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function forgetFailures() {
    clearTimeout(timer);
    timer = undefined;
    pending = undefined;
  }

  function showPending() {
    const shown = pending;
    forgetFailures();
    if (shown) store.set({ shown });
  }

  function noteFailure(failure: Failure) {
    const { shown } = store.get();
    if (shown !== 'none' && !outranks(shown, failure)) store.set({ shown: failure });
    if (!outranks(pending, failure)) pending = failure;
    timer ??= setTimeout(showPending, DEBOUNCE_MS);
  }

  const unsubscribe = subscribeOutageEvents(({ kind }: OutageEvent) => {
    if (kind === 'min-version-required') {
      killSwitch.set({ isOn: true });
    } else if (kind === 'success') {
      forgetFailures();
      store.set({ shown: 'none' });
    } else {
      noteFailure(kind === 'network-error' ? 'no-internet' : 'service-error');
    }
  });
  return () => {
    forgetFailures();
    unsubscribe();
  };
}
