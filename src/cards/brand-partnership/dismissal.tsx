import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { config } from '@/core/config';
import {
  getVersionedStoragePayload,
  setVersionedStoragePayload,
  type VersionedStoragePayload,
} from '@/core/storage/versioned-payload';
import { createStore, type Store, useStore } from '@/core/store';
import { logHandledError } from '@/core/telemetry';

type BrandPartnershipDismissal = {
  /** True once the stored record has been read, or could not be. */
  isHydrated: boolean;
  isDismissed: boolean;
  /** Hides the campaign for good, on all pages at once. */
  dismiss: () => void;
};

type DismissalRecord = VersionedStoragePayload & { dismissed: true };

const isPersistedPayload = (value: unknown): value is DismissalRecord =>
  typeof value === 'object' && value !== null && 'dismissed' in value && value.dismissed === true;

const { brandPartnershipStorageKey: key, brandPartnershipStorageVersion: version } = config;

function createDismissal() {
  const store: Store<BrandPartnershipDismissal> = createStore<BrandPartnershipDismissal>({
    isHydrated: false,
    isDismissed: false,
    dismiss() {
      store.set({ isDismissed: true });
      setVersionedStoragePayload(key, { version, dismissed: true } as DismissalRecord).catch((error) =>
        logHandledError(error, { feature: 'brand-partnership', stage: 'dismiss' }),
      );
    },
  });

  async function hydrate() {
    const request = { key, expectedVersion: version, isPayload: isPersistedPayload };
    const record = await getVersionedStoragePayload(request).catch(() => null);
    // The user may have been quicker than the store.
    store.set({ isHydrated: true, isDismissed: store.get().isDismissed || record !== null });
  }

  return { store, hydrate };
}

const DismissalContext = createContext<Store<BrandPartnershipDismissal> | null>(null);

/** Remembers whether the user wants to hear no more of the campaign. */
export function BrandPartnershipDismissProvider({ children }: PropsWithChildren) {
  const [{ store, hydrate }] = useState(createDismissal);
  useEffect(() => void hydrate(), [hydrate]);
  return <DismissalContext value={store}>{children}</DismissalContext>;
}

export function useBrandPartnershipDismiss(): BrandPartnershipDismissal {
  const store = use(DismissalContext);
  if (!store)
    throw new Error('useBrandPartnershipDismiss must be used within a BrandPartnershipDismissProvider');
  return useStore(store);
}
