import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { useMigrationComplete } from '@/core/migration';
import { useSavedLocations } from '@/core/places';
import { createStore, type Store, useStore } from '@/core/store';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import {
  type DailyTime,
  DEFAULT_NOTIFICATION_PREFERENCES,
  type LocationKey,
  type NotificationPreferences as Preferences,
  readPersistedNotificationPreferences,
  type SeverityTier,
  writePersistedNotificationPreferences,
} from './notification-preferences-record';
import {
  type NotificationType,
  type PreferenceChanges,
  toggled,
  withChanges,
  withoutUnsaved,
} from './notification-preferences-rules';

export type NotificationPreferences = {
  preferences: Preferences;
  /**
   * False until the stored record has been read successfully. Until then `preferences` may be only the defaults,
   * so nothing may subscribe or unsubscribe based on them.
   */
  isHydrated: boolean;
  setTypeEnabled: (type: NotificationType, enabled: boolean) => void;
  /** Adds the key to the locations of the type, or removes it. */
  toggleLocation: (type: NotificationType, key: LocationKey) => void;
  setDailyTime: (time: DailyTime) => void;
  setSeverities: (severities: SeverityTier[]) => void;
};

function createNotificationPreferences() {
  /** Changes made before hydration. They override the stored record. */
  let earlyChanges: PreferenceChanges = {};

  function change(changes: PreferenceChanges) {
    const { preferences, isHydrated } = store.get();
    if (!isHydrated)
      earlyChanges = {
        severe: { ...earlyChanges.severe, ...changes.severe },
        daily: { ...earlyChanges.daily, ...changes.daily },
      };
    store.set({ preferences: withChanges(preferences, changes) });
  }

  const store: Store<NotificationPreferences> = createStore<NotificationPreferences>({
    preferences: DEFAULT_NOTIFICATION_PREFERENCES,
    isHydrated: false,
    setTypeEnabled: (type, enabled) => change({ [type]: { enabled } }),
    toggleLocation: (type, key) =>
      change({ [type]: { locations: toggled(store.get().preferences[type].locations, key) } }),
    setDailyTime: (time) => change({ daily: { time } }),
    setSeverities: (severities) => change({ severe: { severities } }),
  });

  async function hydrateFromStorage(signal: AbortSignal) {
    try {
      const stored = (await readPersistedNotificationPreferences()) ?? DEFAULT_NOTIFICATION_PREFERENCES;
      if (signal.aborted || store.get().isHydrated) return;
      store.set({ preferences: withChanges(stored, earlyChanges), isHydrated: true });
    } catch (error) {
      console.error('[NotificationPreferencesContext] Failed to hydrate preferences', error);
    }
    if (!signal.aborted) markLaunchCheckpoint('notification_preferences_hydrated');
  }

  return { store, hydrateFromStorage };
}

const persist = (preferences: Preferences) =>
  writePersistedNotificationPreferences(preferences).catch((error: unknown) =>
    console.error('[NotificationPreferencesContext] Failed to persist preferences', error),
  );

export const NotificationPreferencesContext = createContext<Store<NotificationPreferences> | null>(null);

export function NotificationPreferencesProvider({ children }: PropsWithChildren) {
  const [{ store, hydrateFromStorage }] = useState(createNotificationPreferences);
  const { preferences, isHydrated } = useStore(store);
  const { savedLocations, isListComplete } = useSavedLocations();
  const isMigrationComplete = useMigrationComplete();

  // A failed read is retried on return to the foreground and on every change (hence `preferences` in the
  // dependencies). Writing before a successful read would overwrite the stored choices with the defaults.
  useEffect(() => {
    if (!isMigrationComplete || isHydrated) return;
    const controller = new AbortController();
    const read = () => void hydrateFromStorage(controller.signal);
    read();
    const stopListening = onReturnToForeground(read);
    return () => {
      controller.abort();
      stopListening();
    };
  }, [hydrateFromStorage, isMigrationComplete, isHydrated, preferences]);

  useEffect(() => {
    if (isHydrated) void persist(preferences);
  }, [isHydrated, preferences]);

  useEffect(() => {
    if (!isHydrated || !isListComplete) return;
    const woeids = savedLocations.map(({ woeid }) => woeid);
    store.set({ preferences: withoutUnsaved(store.get().preferences, woeids) });
  }, [store, isHydrated, isListComplete, savedLocations]);

  return <NotificationPreferencesContext value={store}>{children}</NotificationPreferencesContext>;
}

export function useNotificationPreferences(): NotificationPreferences {
  const store = use(NotificationPreferencesContext);
  if (!store)
    throw new Error('useNotificationPreferences must be used within a NotificationPreferencesProvider');
  return useStore(store);
}
