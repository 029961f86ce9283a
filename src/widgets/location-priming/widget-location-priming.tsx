import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { onRemoteValuesApplied } from '@/core/features';
import { createStore, type Store, useStore } from '@/core/store';
import { cadenceAllowsShowing, readCadence } from './cadence';
import { reportPrimingFailure } from './priming-analytics';
import { type PersistedWidgetLocationPrimingPayload, primingRecord } from './priming-record';

export type WidgetLocationPriming = {
  /** True once the stored record has been read, or could not be. */
  isHydrated: boolean;
  /** The cadence allows a showing now. */
  canShow: boolean;
  /** The system has been asked for background access before, and may not prompt again. */
  hasRequestedBackground: boolean;
  /** The user was sent to the system settings and has not granted background access since. Not stored. */
  sentToSettings: boolean;
  markShown: () => void;
  markDeclined: () => void;
  markBackgroundRequested: () => void;
  markSentToSettings: () => void;
  clearSentToSettings: () => void;
};

function createWidgetLocationPriming() {
  let record: PersistedWidgetLocationPrimingPayload = { shownCount: 0, lastShownAt: 0 };

  const publish = (change?: Partial<WidgetLocationPriming>) =>
    store.set({
      canShow: cadenceAllowsShowing(readCadence(), record, Date.now()),
      hasRequestedBackground: Boolean(record.requestedBackgroundAt),
      ...change,
    });

  function update(change: Partial<PersistedWidgetLocationPrimingPayload>, stage: string) {
    record = { ...record, ...change };
    publish();
    primingRecord.write(record).catch((error: unknown) => reportPrimingFailure(error, stage));
  }

  const store: Store<WidgetLocationPriming> = createStore<WidgetLocationPriming>({
    isHydrated: false,
    canShow: false,
    hasRequestedBackground: false,
    sentToSettings: false,
    markShown: () => update({ shownCount: record.shownCount + 1, lastShownAt: Date.now() }, 'mark_shown'),
    markDeclined: () => update({ declinedAt: Date.now() }, 'mark_declined'),
    markBackgroundRequested: () => update({ requestedBackgroundAt: Date.now() }, 'mark_background_requested'),
    markSentToSettings: () => publish({ sentToSettings: true }),
    clearSentToSettings: () => publish({ sentToSettings: false }),
  });

  async function hydrate(signal: AbortSignal) {
    const stored = await primingRecord.read().catch(() => null);
    if (signal.aborted) return;
    if (stored) {
      const { shownCount, lastShownAt, declinedAt, requestedBackgroundAt } = stored;
      record = { shownCount, lastShownAt, declinedAt, requestedBackgroundAt };
    }
    publish({ isHydrated: true });
    // The cadence can arrive in the same fetch that turns the flag on, and must hold by then.
    signal.addEventListener('abort', onRemoteValuesApplied(publish));
  }

  function start() {
    const mounted = new AbortController();
    void hydrate(mounted.signal);
    return () => mounted.abort();
  }

  return { store, start };
}

const WidgetLocationPrimingContext = createContext<Store<WidgetLocationPriming> | null>(null);

export function WidgetLocationPrimingProvider({ children }: PropsWithChildren) {
  const [{ store, start }] = useState(createWidgetLocationPriming);
  useEffect(() => start(), [start]);
  return <WidgetLocationPrimingContext value={store}>{children}</WidgetLocationPrimingContext>;
}

export function useWidgetLocationPriming(): WidgetLocationPriming {
  const store = use(WidgetLocationPrimingContext);
  if (!store) throw new Error('useWidgetLocationPriming must be used within a WidgetLocationPrimingProvider');
  return useStore(store);
}
