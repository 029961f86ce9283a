import { config } from '@/core/config';
import { storedRecord, type VersionedStoragePayload } from '@/core/storage/versioned-payload';

/** In display order. */
export const SEVERITY_TIERS = ['extreme', 'severe', 'moderate'] as const;
export type SeverityTier = (typeof SEVERITY_TIERS)[number];

export const CURRENT_LOCATION_KEY = 'current';
/** The current location, or the WOEID of a saved place. */
export type LocationKey = typeof CURRENT_LOCATION_KEY | number;

/** Local time as HH:MM, on a quarter of an hour. */
export type DailyTime = string;
export const QUARTER_HOUR_MINUTES = 15;
export const DEFAULT_DAILY_TIME: DailyTime = '08:00';

export type NotificationPreferences = {
  severe: { enabled: boolean; severities: SeverityTier[]; locations: LocationKey[] };
  daily: { enabled: boolean; time: DailyTime; locations: LocationKey[] };
};

export const DEFAULT_NOTIFICATION_PREFERENCES: NotificationPreferences = {
  severe: { enabled: false, severities: ['extreme', 'severe'], locations: [] },
  daily: { enabled: false, time: DEFAULT_DAILY_TIME, locations: [] },
};

export type PersistedNotificationPreferencesPayload = VersionedStoragePayload & {
  preferences: NotificationPreferences;
};

export const isValidDailyTime = (value: unknown): value is DailyTime =>
  typeof value === 'string' &&
  /^([01]\d|2[0-3]):[0-5]\d$/.test(value) &&
  Number(value.slice(3)) % QUARTER_HOUR_MINUTES === 0;

export const isListOf = (value: unknown, isMember: (member: unknown) => boolean) =>
  Array.isArray(value) && value.every(isMember);
const isSeverityTier = (value: unknown) => SEVERITY_TIERS.some((tier) => tier === value);
export const isLocationKey = (value: unknown) =>
  value === CURRENT_LOCATION_KEY || (Number.isInteger(value) && (value as number) > 0);

export type Unchecked<Record> = { [Member in keyof Record]?: unknown } | null | undefined;

export function isPersistedNotificationPreferencesPayload(
  value: unknown,
): value is PersistedNotificationPreferencesPayload {
  const payload = value as Unchecked<PersistedNotificationPreferencesPayload>;
  const preferences = payload?.preferences as Unchecked<NotificationPreferences>;
  const severe = preferences?.severe as Unchecked<NotificationPreferences['severe']>;
  const daily = preferences?.daily as Unchecked<NotificationPreferences['daily']>;
  return (
    typeof severe?.enabled === 'boolean' &&
    isListOf(severe.severities, isSeverityTier) &&
    isListOf(severe.locations, isLocationKey) &&
    typeof daily?.enabled === 'boolean' &&
    isValidDailyTime(daily.time) &&
    isListOf(daily.locations, isLocationKey)
  );
}

const record = storedRecord<PersistedNotificationPreferencesPayload>({
  key: config.notificationPreferencesStorageKey,
  version: config.notificationPreferencesStorageVersion,
  hasValidFields: isPersistedNotificationPreferencesPayload,
});

/** Null when no valid record is stored. Needs no provider, so background tasks can call it. */
export const readPersistedNotificationPreferences = async (): Promise<NotificationPreferences | null> =>
  (await record.read())?.preferences ?? null;

export const writePersistedNotificationPreferences = (preferences: NotificationPreferences): Promise<void> =>
  record.write({ preferences });
