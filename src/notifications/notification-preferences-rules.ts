import {
  CURRENT_LOCATION_KEY,
  type LocationKey,
  type NotificationPreferences,
} from './notification-preferences-record';

export type NotificationType = keyof NotificationPreferences;

/** A partial update. Untouched fields keep their identity, so effects that depend on them do not rerun. */
export type PreferenceChanges = {
  [Type in NotificationType]?: Partial<NotificationPreferences[Type]>;
};

export const withChanges = (
  { severe, daily }: NotificationPreferences,
  changes: PreferenceChanges,
): NotificationPreferences => ({
  severe: changes.severe ? { ...severe, ...changes.severe } : severe,
  daily: changes.daily ? { ...daily, ...changes.daily } : daily,
});

export const toggled = (locations: LocationKey[], key: LocationKey): LocationKey[] =>
  locations.includes(key) ? locations.filter((other) => other !== key) : [...locations, key];

/** Drops the places that are no longer saved. Returns the same object when there are none. */
export function withoutUnsaved(
  preferences: NotificationPreferences,
  savedWoeids: number[],
): NotificationPreferences {
  const isKept = (key: LocationKey) => key === CURRENT_LOCATION_KEY || savedWoeids.includes(key);
  const { severe, daily } = preferences;
  if ([...severe.locations, ...daily.locations].every(isKept)) return preferences;
  return withChanges(preferences, {
    severe: { locations: severe.locations.filter(isKept) },
    daily: { locations: daily.locations.filter(isKept) },
  });
}
