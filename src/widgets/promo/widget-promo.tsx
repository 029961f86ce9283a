/*
 * Keeps the state of the widget promo and shares it through a context. On mount the provider reads
 * the stored record and asks the bridge whether the launcher can pin, two steps that settle
 * independently. A pin request is only remembered as pending; after hydration and on each return
 * to the foreground, the widget count is compared with the remembered one to confirm it. Changes
 * to the record go through `update`, which refreshes the store and writes to storage.
 */
import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { createStore, type Store, useStore } from '@/core/store';
import { onAppStateChange } from '@packages/platform/app-state';
import { canPinWidgets, readPlacedWidgetCount, type WidgetSize } from '../widget-bridge';
import {
  reportPromoFailure,
  trackWidgetPromoDismiss,
  trackWidgetPromoImpression,
  trackWidgetPromoPinConfirmed,
} from './promo-analytics';
import {
  canShowWidgetPromo,
  nextPendingPin,
  type PersistedWidgetPromoPayload,
  promoRecord,
} from './promo-record';

/** After this long in the background, seeing the card counts as a new impression. */
const NEW_IMPRESSION_AFTER_MS = 30 * 60_000;

export type WidgetPromo = {
  /** True once the stored record has been read, or could not be. */
  isHydrated: boolean;
  /** True once `canPinWidgets` has settled. */
  isPinCapabilityResolved: boolean;
  /** `canShow` as it was at hydration. */
  canShowAtLaunch: boolean;
  /** The launcher accepts pin requests. */
  canPin: boolean;
  /** The user has neither dismissed the card nor pinned a widget through it. */
  canShow: boolean;
  /** The impression has been logged in this foreground period. */
  hasLoggedImpression: boolean;
  /** `placed` is the widget count read before the request. */
  markPinRequested: (size: WidgetSize, placed: number) => void;
  markDismissed: () => void;
  markPinned: (size: WidgetSize) => void;
  markImpression: () => void;
};

function createWidgetPromo() {
  let record: PersistedWidgetPromoPayload = {};
  let leftForegroundAt: number | null = null;

  // The store changes before the write and is not rolled back when the write fails, so a dismissed
  // card stays hidden for this session. An explicit `undefined` in `change` clears a field.
  function update(change: PersistedWidgetPromoPayload, stage: string) {
    record = { ...record, ...change };
    store.set({ canShow: canShowWidgetPromo(record) });
    promoRecord.write(record).catch((error: unknown) => reportPromoFailure(error, stage));
  }

  const store: Store<WidgetPromo> = createStore<WidgetPromo>({
    isHydrated: false,
    isPinCapabilityResolved: false,
    canShowAtLaunch: false,
    canPin: false,
    canShow: true,
    hasLoggedImpression: false,
    markPinRequested: (size, placed) =>
      update({ pendingPin: nextPendingPin(record.pendingPin, size, placed) }, 'mark_pin_requested'),
    markDismissed() {
      if (record.dismissedAt) return;
      trackWidgetPromoDismiss();
      update({ dismissedAt: Date.now() }, 'mark_dismissed');
    },
    // Checks can overlap, so the guard reads the current record. The first call sets `pinnedAt`,
    // and a later one neither logs nor writes.
    markPinned(size) {
      if (record.pinnedAt) return;
      trackWidgetPromoPinConfirmed(size);
      update({ pinnedAt: Date.now(), pendingPin: undefined }, 'mark_pinned');
    },
    markImpression() {
      if (store.get().hasLoggedImpression) return;
      store.set({ hasLoggedImpression: true });
      trackWidgetPromoImpression();
    },
  });

  // Dismissal does not stop the check, as the user may dismiss the card after asking for a pin.
  // When the count cannot be read, the pending pin stays for the next return to the foreground.
  async function confirmPendingPin() {
    const { pendingPin, pinnedAt } = record;
    if (!pendingPin || pinnedAt) return;
    if (Date.now() > pendingPin.expiresAt) return update({ pendingPin: undefined }, 'clear_pending_pin');
    try {
      if ((await readPlacedWidgetCount()) > pendingPin.placedBefore) store.get().markPinned(pendingPin.size);
    } catch (error) {
      reportPromoFailure(error, 'confirm_pin');
    }
  }

  function onForeground() {
    // Null means that no departure was seen, which counts as no time away.
    const awayMs = leftForegroundAt === null ? 0 : Date.now() - leftForegroundAt;
    leftForegroundAt = null;
    if (awayMs >= NEW_IMPRESSION_AFTER_MS) store.set({ hasLoggedImpression: false });
    void confirmPendingPin();
  }

  async function hydrate(signal: AbortSignal) {
    // A failed read is treated like an empty record, so the card may still be shown.
    const stored = await promoRecord.read().catch(() => null);
    // Must come before the listener is added: the abort event has already fired by then and would
    // never remove it.
    if (signal.aborted) return;
    const { dismissedAt, pinnedAt, pendingPin } = stored ?? {};
    record = { dismissedAt, pinnedAt, pendingPin };
    const canShow = canShowWidgetPromo(record);
    store.set({ isHydrated: true, canShow, canShowAtLaunch: canShow });

    const stopListening = onAppStateChange((state) => {
      if (state === 'active') onForeground();
      else leftForegroundAt ??= Date.now();
    });
    signal.addEventListener('abort', stopListening);
    await confirmPendingPin();
  }

  // A failure settles as unable to pin, which keeps the card hidden. After an abort neither the
  // error nor the result is used.
  async function resolvePinCapability(signal: AbortSignal) {
    const canPin = await canPinWidgets().catch((error: unknown) => {
      if (!signal.aborted) reportPromoFailure(error, 'can_pin');
      return false;
    });
    if (!signal.aborted) store.set({ canPin, isPinCapabilityResolved: true });
  }

  // Each call makes its own controller, so an effect that is cleaned up and run again starts
  // afresh.
  function start() {
    const mounted = new AbortController();
    void hydrate(mounted.signal);
    void resolvePinCapability(mounted.signal);
    return () => mounted.abort();
  }

  return { store, start };
}

const WidgetPromoContext = createContext<Store<WidgetPromo> | null>(null);

export function WidgetPromoProvider({ children }: PropsWithChildren) {
  // The initialiser form creates one store per provider. The context value therefore never
  // changes, and consumers are updated through `useStore`.
  const [{ store, start }] = useState(createWidgetPromo);
  useEffect(() => start(), [start]);
  return <WidgetPromoContext value={store}>{children}</WidgetPromoContext>;
}

export function useWidgetPromo(): WidgetPromo {
  const store = use(WidgetPromoContext);
  if (!store) throw new Error('useWidgetPromo must be used within a WidgetPromoProvider');
  return useStore(store);
}
