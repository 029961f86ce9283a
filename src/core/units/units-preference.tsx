import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { useMigrationComplete } from '@/core/migration';
import { createStore, type Store, useStore } from '@/core/store';
import { getLocales } from '@packages/platform/localization';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { getLocaleFallbackUnitSystem, type UnitSystem } from './unit-system';
import { readPersistedUnitSystem, writePersistedUnitSystem } from './units-record';

export type UnitsPreference = {
  /** The user's choice, or else the units of the device's locale. */
  resolvedUnitSystem: UnitSystem;
  /** Null while the user has made no choice. */
  storedUnitSystem: UnitSystem | null;
  /** Set from a change of units until the forecast has been refetched in them. */
  pendingUnitSystem: UnitSystem | null;
  /** True once the stored choice has been read, or could not be. */
  isHydrated: boolean;
  /**
   * False until a read of the stored choice has succeeded, or the user has made a new one. Until then the units may not
   * be the user's, so nothing that outlives this run may follow them.
   */
  isChoiceKnown: boolean;
  setUnitSystem: (unitSystem: UnitSystem) => void;
  /** Call it when the refetch in these units has settled. */
  markUnitSystemRefreshSettled: (unitSystem: UnitSystem) => void;
};

const persist = (unitSystem: UnitSystem) =>
  writePersistedUnitSystem(unitSystem).catch((error: unknown) =>
    console.error('[UnitsPreferenceContext] Failed to persist units preference', error),
  );

function createUnitsPreference(): Store<UnitsPreference> {
  const store: Store<UnitsPreference> = createStore<UnitsPreference>({
    resolvedUnitSystem: getLocaleFallbackUnitSystem(getLocales()[0]),
    storedUnitSystem: null,
    pendingUnitSystem: null,
    isHydrated: false,
    isChoiceKnown: false,
    setUnitSystem(unitSystem) {
      const { resolvedUnitSystem, isHydrated, isChoiceKnown } = store.get();
      const isInForce = unitSystem === resolvedUnitSystem;
      store.set({ pendingUnitSystem: isInForce ? null : unitSystem });
      // Choosing the units already in force stores nothing, so the locale is still followed. While the stored choice is
      // unknown they may only be the fallback, and the new choice must win.
      if (isInForce && isChoiceKnown) return;
      store.set({ resolvedUnitSystem: unitSystem, storedUnitSystem: unitSystem, isChoiceKnown: isHydrated });
      void persist(unitSystem);
    },
    markUnitSystemRefreshSettled(unitSystem) {
      if (store.get().pendingUnitSystem === unitSystem) store.set({ pendingUnitSystem: null });
    },
  });
  return store;
}

async function hydrate(store: Store<UnitsPreference>, signal: AbortSignal) {
  const stored = await readPersistedUnitSystem().catch((error: unknown) => {
    console.error('[UnitsPreferenceContext] Failed to hydrate units preference', error);
    return undefined;
  });
  if (signal.aborted) return;

  const chosenMeanwhile = store.get().storedUnitSystem;
  // The migration may have written its record over the choice.
  if (chosenMeanwhile && chosenMeanwhile !== stored) void persist(chosenMeanwhile);
  else if (stored) store.set({ resolvedUnitSystem: stored, storedUnitSystem: stored });
  store.set({ isHydrated: true, isChoiceKnown: stored !== undefined || chosenMeanwhile !== null });
  markLaunchCheckpoint('units_hydrated');
}

/** The device's locale may have changed in the background. */
function followDevice(store: Store<UnitsPreference>) {
  if (store.get().storedUnitSystem) return;
  store.set({ resolvedUnitSystem: getLocaleFallbackUnitSystem(getLocales()[0]) });
}

export const UnitsPreferenceContext = createContext<Store<UnitsPreference> | null>(null);

export function UnitsPreferenceProvider({ children }: PropsWithChildren) {
  const [store] = useState(createUnitsPreference);
  const { isChoiceKnown } = useStore(store);
  const isMigrationComplete = useMigrationComplete();

  useEffect(() => {
    if (!isMigrationComplete || isChoiceKnown) return;
    const reading = new AbortController();
    const read = () => void hydrate(store, reading.signal);
    read();
    const stopListening = onReturnToForeground(read);
    return () => {
      reading.abort();
      stopListening();
    };
  }, [store, isMigrationComplete, isChoiceKnown]);

  useEffect(() => onReturnToForeground(() => followDevice(store)), [store]);

  return <UnitsPreferenceContext value={store}>{children}</UnitsPreferenceContext>;
}

export function useUnitsPreference(): UnitsPreference {
  const store = use(UnitsPreferenceContext);
  if (!store) throw new Error('useUnitsPreference must be used within a UnitsPreferenceProvider');
  return useStore(store);
}
