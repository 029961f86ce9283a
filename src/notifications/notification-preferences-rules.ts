import {
  CURRENT_LOCATION_KEY,
  type LocationKey,
  type NotificationPreferences,
} from './notification-preferences-record';

export type NotificationType = keyof NotificationPreferences;

/** New values for some members. Whoever follows a single member sees a change only where there is one. */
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

/** Takes a place off the list, or appends it when it isn't there. */
export const toggled = (locations: LocationKey[], key: LocationKey): LocationKey[] =>
  locations.includes(key) ? locations.filter((other) => other !== key) : [...locations, key];

/** Forgets the places that are no longer saved. Gives the same record when there are none. */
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
