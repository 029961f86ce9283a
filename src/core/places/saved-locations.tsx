import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { useMigrationComplete } from '@/core/migration';
import { createStore, type Store, useStore } from '@/core/store';
import { reportSavedLocationCount } from './saved-location-count';
import {
  addLocation,
  mergeLocations,
  moveLocation,
  pickLocations,
  updateLocations,
  type SavedLocation,
} from './saved-location-list';
import { readPersistedSavedLocations, writePersistedSavedLocations } from './saved-locations-record';

export type SavedLocations = {
  /** In the user's order. */
  savedLocations: SavedLocation[];
  /** The place selected in the forecast pager, null for the current location. It is never stored. */
  selectedWoeid: number | null;
  /** True once the stored places have been read, or could not be. */
  isHydrated: boolean;
  /**
   * False until a read of the stored places has succeeded. Until then the list may lack saved places, so consumers
   * must not treat a missing place as removed.
   */
  isListComplete: boolean;
  /** Appends a place. One that is saved already stays as it is. */
  saveLocation: (location: SavedLocation) => void;
  removeLocation: (woeid: number) => void;
  reorderLocations: (from: number, to: number) => void;
  /** Keeps the given places only, in the given order. */
  replaceLocations: (woeids: number[]) => void;
  /** Updates saved places in place, for instance with their names in another language. */
  reconcileLocations: (newer: SavedLocation[]) => void;
  setSelectedWoeid: (woeid: number | null) => void;
  clearSelectedLocation: () => void;
};

function createSavedLocations(): Store<SavedLocations> {
  const changeList = (rule: (locations: SavedLocation[]) => SavedLocation[]) =>
    store.set({ savedLocations: rule(store.get().savedLocations) });
  const deselectUnless = (isKept: (woeid: number) => boolean) => {
    const { selectedWoeid } = store.get();
    if (selectedWoeid !== null && !isKept(selectedWoeid)) store.set({ selectedWoeid: null });
  };

  const store: Store<SavedLocations> = createStore<SavedLocations>({
    savedLocations: [],
    selectedWoeid: null,
    isHydrated: false,
    isListComplete: false,
    saveLocation: (location) => changeList((locations) => addLocation(locations, location)),
    removeLocation(woeid) {
      changeList((locations) => locations.filter((location) => location.woeid !== woeid));
      deselectUnless((selected) => selected !== woeid);
    },
    reorderLocations: (from, to) => changeList((locations) => moveLocation(locations, from, to)),
    replaceLocations(woeids) {
      changeList((locations) => pickLocations(locations, woeids));
      deselectUnless((selected) => woeids.includes(selected));
    },
    reconcileLocations: (newer) => changeList((locations) => updateLocations(locations, newer)),
    setSelectedWoeid: (selectedWoeid) => store.set({ selectedWoeid }),
    clearSelectedLocation: () => store.set({ selectedWoeid: null }),
  });
  return store;
}

function onNextListChange(store: Store<SavedLocations>, listener: () => void) {
  const { savedLocations } = store.get();
  const unsubscribe = store.subscribe(() => {
    if (store.get().savedLocations === savedLocations) return;
    unsubscribe();
    listener();
  });
}

/**
 * Merges the stored places with those saved meanwhile. A failed read is retried on the next change of the list:
 * writing without it would overwrite the stored places.
 */
async function hydrate(store: Store<SavedLocations>, signal: AbortSignal) {
  const stored = await readPersistedSavedLocations().catch((error: unknown) => {
    console.error('[SavedLocationsContext] Failed to hydrate saved locations', error);
    return null;
  });
  if (signal.aborted) return;

  if (stored) {
    const savedLocations = mergeLocations(stored, store.get().savedLocations);
    store.set({ savedLocations, isListComplete: true, isHydrated: true });
  } else {
    store.set({ isHydrated: true });
    onNextListChange(store, () => void hydrate(store, signal));
  }
  markLaunchCheckpoint('saved_locations_hydrated');
}

const persist = (locations: SavedLocation[]) =>
  writePersistedSavedLocations(locations).catch((error: unknown) =>
    console.error('[SavedLocationsContext] Failed to persist saved locations', error),
  );

export const SavedLocationsContext = createContext<Store<SavedLocations> | null>(null);

export function SavedLocationsProvider({ children }: PropsWithChildren) {
  const [store] = useState(createSavedLocations);
  const { savedLocations, isListComplete } = useStore(store);
  const isMigrationComplete = useMigrationComplete();
  const count = savedLocations.length;

  useEffect(() => {
    if (!isMigrationComplete) return;
    const reading = new AbortController();
    void hydrate(store, reading.signal);
    return () => reading.abort();
  }, [store, isMigrationComplete]);

  useEffect(() => {
    if (isListComplete) void persist(savedLocations);
  }, [isListComplete, savedLocations]);

  useEffect(() => {
    if (isListComplete) void reportSavedLocationCount(count);
  }, [isListComplete, count]);

  return <SavedLocationsContext value={store}>{children}</SavedLocationsContext>;
}

export function useSavedLocations(): SavedLocations {
  const store = use(SavedLocationsContext);
  if (!store) throw new Error('useSavedLocations must be used within a SavedLocationsProvider');
  return useStore(store);
}
