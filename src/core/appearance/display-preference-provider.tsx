import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { useFeatures } from '@/core/features';
import { useMigrationComplete, useMigrationResult } from '@/core/migration';
import { createStore, type Store, useStore } from '@/core/store';
import {
  applyDisplayPreference,
  type DisplayPreference,
  persistDisplayPreference,
  readDisplayPreference,
  subscribeToDisplayPreferenceWrites,
} from './display-preference';
import { decideInitialPreference } from './initial-preference';
import { reportFailure } from './report-failure';

export type DisplayPreferenceState = {
  /** The `lightModeEnabled` flag. While it is off the theme is dark. */
  enabled: boolean;
  /** Applies while no choice is saved. */
  initialPreference: DisplayPreference;
  /** The saved choice; null when there is none, undefined while that is unknown. */
  storedPreference: DisplayPreference | null | undefined;
  /** Applied, but not saved. */
  previewedPreference: DisplayPreference | undefined;
  /** Whether to show the card that announces the choice of theme. */
  showAnnouncement: boolean;
  /** Whether to show the tooltip that points to the preferences. */
  showTooltip: boolean;
  previewPreference: (preference: DisplayPreference) => void;
  revertPreview: () => void;
  savePreference: (preference: DisplayPreference) => void;
  /** Saves the choice made on the announcement card, then shows the tooltip. */
  saveAnnouncementPreference: (preference: DisplayPreference) => void;
  dismissTooltip: () => void;
};

function createDisplayPreference() {
  /** A saved choice ends the preview. */
  const publishSaved = (storedPreference: DisplayPreference) =>
    store.set({ storedPreference, previewedPreference: undefined, showAnnouncement: false });

  const applySaved = () => {
    const { storedPreference, initialPreference } = store.get();
    applyDisplayPreference(storedPreference ?? initialPreference);
  };

  function savePreference(preference: DisplayPreference) {
    publishSaved(preference);
    applyDisplayPreference(preference);
    persistDisplayPreference(preference).catch(reportFailure('persist'));
  }

  const store: Store<DisplayPreferenceState> = createStore<DisplayPreferenceState>({
    enabled: false,
    initialPreference: 'dark',
    storedPreference: undefined,
    previewedPreference: undefined,
    showAnnouncement: false,
    showTooltip: false,
    previewPreference(previewedPreference) {
      store.set({ previewedPreference });
      applyDisplayPreference(previewedPreference);
    },
    revertPreview() {
      store.set({ previewedPreference: undefined });
      applySaved();
    },
    savePreference,
    saveAnnouncementPreference(preference) {
      savePreference(preference);
      store.set({ showTooltip: store.get().enabled });
    },
    dismissTooltip: () => store.set({ showTooltip: false }),
  });

  function disable() {
    store.set({
      enabled: false,
      storedPreference: undefined,
      previewedPreference: undefined,
      showAnnouncement: false,
      showTooltip: false,
    });
    applyDisplayPreference('dark');
  }

  /** Reads and applies the saved choice, and subscribes to later writes. Returns the clean-up. */
  function syncWithStorage() {
    let isCurrent = true;
    const unsubscribe = subscribeToDisplayPreferenceWrites(publishSaved);
    readDisplayPreference()
      .then((storedPreference) => {
        if (!isCurrent || store.get().storedPreference !== undefined) return;
        store.set({ storedPreference, showAnnouncement: storedPreference === null });
        if (!store.get().previewedPreference) applySaved();
      })
      .catch((error: unknown) => {
        if (isCurrent) reportFailure('hydrate')(error);
      });
    return () => {
      isCurrent = false;
      unsubscribe();
    };
  }

  return { store, disable, syncWithStorage };
}

export const DisplayPreferenceContext = createContext<Store<DisplayPreferenceState> | null>(null);

export function DisplayPreferenceProvider({ children }: PropsWithChildren) {
  const { lightModeEnabled } = useFeatures();
  const isMigrationComplete = useMigrationComplete();
  const migration = useMigrationResult();
  const [{ store, disable, syncWithStorage }] = useState(createDisplayPreference);
  const [isDecided, setIsDecided] = useState(false);

  useEffect(() => {
    if (!isMigrationComplete) return;
    let isCurrent = true;
    void decideInitialPreference(migration).then((initialPreference) => {
      if (!isCurrent) return;
      store.set({ initialPreference });
      setIsDecided(true);
    });
    return () => {
      isCurrent = false;
    };
  }, [store, isMigrationComplete, migration]);

  useEffect(() => {
    if (!lightModeEnabled) return disable();
    store.set({ enabled: true });
    return isDecided ? syncWithStorage() : undefined;
  }, [store, disable, syncWithStorage, lightModeEnabled, isDecided]);

  return <DisplayPreferenceContext value={store}>{children}</DisplayPreferenceContext>;
}

export function useDisplayPreference(): DisplayPreferenceState {
  const store = use(DisplayPreferenceContext);
  if (!store) throw new Error('useDisplayPreference must be used within DisplayPreferenceProvider');
  return useStore(store);
}
