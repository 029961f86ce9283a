import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { config } from '@/core/config';
import { storedRecord } from '@/core/storage/versioned-payload';
import { createStore, type Store, useStore } from '@/core/store';
import { logHandledError } from '@/core/telemetry';

type BrandPartnershipDismissal = {
  /** True once the read of the stored record has ended, even in failure. */
  isHydrated: boolean;
  isDismissed: boolean;
  /** Hides the campaign for good, on all pages at once. */
  dismiss: () => void;
};

const dismissalRecord = storedRecord<{ dismissed: true }>({
  key: config.brandPartnershipStorageKey,
  version: config.brandPartnershipStorageVersion,
  hasValidFields: ({ dismissed }) => dismissed === true,
});

function createDismissal() {
  const store: Store<BrandPartnershipDismissal> = createStore<BrandPartnershipDismissal>({
    isHydrated: false,
    isDismissed: false,
    dismiss() {
      store.set({ isDismissed: true });
      dismissalRecord
        .write({ dismissed: true })
        .catch((error) => logHandledError(error, { feature: 'brand-partnership', stage: 'dismiss' }));
    },
  });

  async function hydrate() {
    const record = await dismissalRecord.read().catch(() => null);
    // A dismissal during the read wins.
    store.set({ isHydrated: true, isDismissed: store.get().isDismissed || record !== null });
  }

  return { store, hydrate };
}

const DismissalContext = createContext<Store<BrandPartnershipDismissal> | null>(null);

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
