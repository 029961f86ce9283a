import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { type MigrationResult, useMigrationResult } from '@/core/migration';
import { type SavedLocations, SavedLocationsContext } from '@/core/places';
import { createStore, type Store, useStore } from '@/core/store';
import { logHandledError } from '@/core/telemetry';
import { readPersistedOnboarding, writePersistedOnboarding } from './onboarding-record';
import {
  canSkipOnboarding,
  type OnboardingCompletionSource,
  suppressesLaunchLocationPrompt,
} from './onboarding-rules';

export type Onboarding = {
  /** True once the stored record has been read, or could not be. */
  isHydrated: boolean;
  isComplete: boolean;
  /** Whether it was completed since the application started, and how. */
  completedInSession: boolean;
  completedSource: OnboardingCompletionSource | null;
  suppressLaunchLocationPrompt: boolean;
  /** Updates the state at once and resolves when the record is written. Never rejects. */
  completeOnboarding: (source?: OnboardingCompletionSource) => Promise<void>;
};

function createOnboarding(places: Store<SavedLocations>, device: Store<DeviceLocation>) {
  async function completeOnboarding(source: OnboardingCompletionSource = 'default') {
    const suppressLaunchLocationPrompt = suppressesLaunchLocationPrompt(
      source,
      places.get().savedLocations.length,
      device.get().currentLocationAccess,
    );
    store.set({
      isComplete: true,
      completedInSession: true,
      completedSource: source,
      suppressLaunchLocationPrompt,
    });
    try {
      await writePersistedOnboarding(suppressLaunchLocationPrompt);
    } catch (error) {
      logHandledError(error, { feature: 'onboarding', stage: 'complete' });
    }
  }

  const store: Store<Onboarding> = createStore<Onboarding>({
    isHydrated: false,
    isComplete: false,
    completedInSession: false,
    completedSource: null,
    suppressLaunchLocationPrompt: false,
    completeOnboarding,
  });

  type StoredState = Pick<Onboarding, 'isComplete' | 'suppressLaunchLocationPrompt'>;
  function hydrate(stored: StoredState | null) {
    const { isHydrated, completedInSession } = store.get();
    if (!isHydrated) store.set({ ...(!completedInSession && stored), isHydrated: true });
  }

  async function readState(canSkip: boolean): Promise<StoredState | null> {
    try {
      const record = await readPersistedOnboarding();
      return {
        isComplete: record !== null || canSkip,
        suppressLaunchLocationPrompt: record?.suppressLaunchLocationPrompt === true,
      };
    } catch {
      return null;
    }
  }

  /** A stored record decides regardless of the location, so the splash need not wait for a fix. */
  async function hydrateIfRecorded() {
    const stored = await readState(false);
    if (stored?.isComplete) hydrate(stored);
  }

  let isHydrating = false;
  async function hydrateOnce(migration: MigrationResult | null) {
    if (isHydrating || store.get().isHydrated) return;
    isHydrating = true;
    hydrate(await readState(canSkipOnboarding(migration, device.get().currentLocationAccess)));
  }

  return { store, hydrateIfRecorded, hydrateOnce };
}

export const OnboardingContext = createContext<Store<Onboarding> | null>(null);

export function OnboardingProvider({ children }: PropsWithChildren) {
  const places = use(SavedLocationsContext);
  const device = use(LocationContext);
  if (!places || !device) {
    throw new Error('OnboardingProvider needs a SavedLocationsProvider and a LocationProvider around it');
  }
  const { isHydrated } = useStore(places);
  const { isLoading, currentLocationAccess } = useStore(device);
  const migration = useMigrationResult();
  const [{ store, hydrateIfRecorded, hydrateOnce }] = useState(() => createOnboarding(places, device));
  const canHydrate = isHydrated && !isLoading;
  const isAwaitingFix = isHydrated && isLoading && currentLocationAccess !== 'unknown';

  useEffect(() => {
    if (canHydrate) void hydrateOnce(migration);
    else if (isAwaitingFix && !store.get().isHydrated) void hydrateIfRecorded();
  }, [canHydrate, isAwaitingFix, store, hydrateIfRecorded, hydrateOnce, migration]);

  return <OnboardingContext value={store}>{children}</OnboardingContext>;
}

export function useOnboarding(): Onboarding {
  const store = use(OnboardingContext);
  if (!store) throw new Error('useOnboarding must be used within an OnboardingProvider');
  return useStore(store);
}
