import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { useMigrationComplete } from '@/core/migration';
import { useSavedLocations } from '@/core/places';
import { onReturnToForeground } from '@/core/return-to-foreground';
import { createStore, type Store, useStore } from '@/core/store';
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
   * False until the stored record has been looked at, and for as long as that fails: until then the preferences
   * may lack what the user has chosen, and nobody may act on them.
   */
  isHydrated: boolean;
  setTypeEnabled: (type: NotificationType, enabled: boolean) => void;
  /** Takes a place off the list of the type, or puts it there. */
  toggleLocation: (type: NotificationType, key: LocationKey) => void;
  setDailyTime: (time: DailyTime) => void;
  setSeverities: (severities: SeverityTier[]) => void;
};

function createNotificationPreferences() {
  /** What the user has changed before the record was known. It wins over the record. */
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

  async function hydrate(signal: AbortSignal) {
    try {
      const stored = (await readPersistedNotificationPreferences()) ?? DEFAULT_NOTIFICATION_PREFERENCES;
      if (signal.aborted || store.get().isHydrated) return;
      store.set({ preferences: withChanges(stored, earlyChanges), isHydrated: true });
    } catch (error) {
      console.error('[NotificationPreferencesContext] Failed to hydrate preferences', error);
    }
    if (!signal.aborted) markLaunchCheckpoint('notification_preferences_hydrated');
  }

  return { store, hydrate };
}

const persist = (preferences: Preferences) =>
  writePersistedNotificationPreferences(preferences).catch((error: unknown) =>
    console.error('[NotificationPreferencesContext] Failed to persist preferences', error),
  );

export const NotificationPreferencesContext = createContext<Store<NotificationPreferences> | null>(null);

export function NotificationPreferencesProvider({ children }: PropsWithChildren) {
  const [{ store, hydrate }] = useState(createNotificationPreferences);
  const { preferences, isHydrated } = useStore(store);
  const { savedLocations, isListComplete } = useSavedLocations();
  const isMigrationComplete = useMigrationComplete();

  // A read that has failed is worth another try when the user comes back, and must succeed before a change can be
  // written: the record would lose everything else that it holds.
  useEffect(() => {
    if (!isMigrationComplete || isHydrated) return;
    const reading = new AbortController();
    const read = () => void hydrate(reading.signal);
    read();
    const stopListening = onReturnToForeground(read);
    return () => {
      reading.abort();
      stopListening();
    };
  }, [hydrate, isMigrationComplete, isHydrated, preferences]);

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
