import { config } from '@/core/config';
import type { PersistedUnitsPreferencePayload } from '@/core/units';
import { formatDailyTime } from '@/notifications/daily-time';
import {
  CURRENT_LOCATION_KEY,
  DEFAULT_DAILY_TIME,
  DEFAULT_NOTIFICATION_PREFERENCES,
  type DailyTime,
  type LocationKey,
  type PersistedNotificationPreferencesPayload,
  QUARTER_HOUR_MINUTES,
} from '@/notifications/notification-preferences-record';
import type { WidgetPlacement } from '@/widgets/widget-bridge';
import type { LegacyNotifications, LegacyPlace, LegacyPlaces, LegacySnapshot } from './legacy-snapshot';

type MappedSavedLocations = { version: number; savedLocations: LegacyPlace[]; selectedWoeid: number | null };

/** A place that `resolved` lacks is kept by its identifier alone. */
export function mapSavedLocations(
  { location, savedLocations }: LegacySnapshot,
  resolved?: LegacyPlaces,
): MappedSavedLocations {
  const { localLocationId = 0 } = location;
  const woeids = [...new Set([...(localLocationId > 0 ? [localLocationId] : []), ...savedLocations.woeids])];
  return {
    version: config.locationsStorageVersion,
    savedLocations: woeids.map((woeid) => {
      const { name, displayName, contextLabel, centroidLatitude, centroidLongitude } =
        resolved?.get(woeid) ?? {};
      return {
        woeid,
        name: name || undefined,
        displayName: displayName || undefined,
        contextLabel: contextLabel || undefined,
        centroidLatitude,
        centroidLongitude,
      };
    }),
    selectedWoeid: woeids[0] ?? null,
  };
}

export function mapUnits({ units }: LegacySnapshot): PersistedUnitsPreferencePayload | null {
  if (!units.temperature) return null;
  const celsiusUnits = units.speed === 'miles' ? 'UK_HYBRID' : 'METRIC';
  return {
    version: config.unitsPreferenceStorageVersion,
    unitSystem: units.temperature === 'fahrenheit' ? 'IMPERIAL' : celsiusUnits,
  };
}

const MINUTES_PER_DAY = 24 * 60;

/** Rounds to the nearest quarter of an hour: push topics exist for those only. */
function toDailyTime(time: string): DailyTime {
  const [, hour, minute] = /^(\d{1,2}):(\d{2})$/.exec(time)?.map(Number) ?? [];
  if (hour === undefined || minute === undefined || hour > 23 || minute > 59) return DEFAULT_DAILY_TIME;
  const quarters = Math.round((hour * 60 + minute) / QUARTER_HOUR_MINUTES);
  const rounded = (quarters * QUARTER_HOUR_MINUTES) % MINUTES_PER_DAY;
  return formatDailyTime(Math.floor(rounded / 60), rounded % 60);
}

function getDailyTime(legacy: LegacyNotifications): DailyTime {
  const morning = legacy.dailyMorningEnabled && legacy.dailyMorningTime;
  const evening = legacy.dailyEveningEnabled && legacy.dailyEveningTime;
  return toDailyTime(morning || evening || '');
}

/** Drops the places that are no longer saved. */
function toLocationKeys(ids: number[], savedWoeids: number[]): LocationKey[] {
  const keys = ids.map((id) => (id > 0 ? id : CURRENT_LOCATION_KEY));
  return [...new Set(keys)].filter((key) => key === CURRENT_LOCATION_KEY || savedWoeids.includes(key));
}

export function mapNotifications(
  { meta, notifications }: LegacySnapshot,
  savedWoeids: number[],
): PersistedNotificationPreferencesPayload | null {
  if (!notifications) return null;
  const { locationId = 0, dailyLocationIds } = notifications;
  const isAndroid = meta.platform === 'android';
  const dailyIds = isAndroid && dailyLocationIds?.length ? dailyLocationIds : [locationId];
  return {
    version: config.notificationPreferencesStorageVersion,
    preferences: {
      daily: {
        enabled: notifications.dailyMorningEnabled || notifications.dailyEveningEnabled,
        time: getDailyTime(notifications),
        locations: toLocationKeys(dailyIds, savedWoeids),
      },
      severe: {
        enabled: notifications.severeEnabled,
        severities: [...DEFAULT_NOTIFICATION_PREFERENCES.severe.severities],
        // On Android the previous application always warned for the device's location.
        locations: isAndroid ? [CURRENT_LOCATION_KEY] : toLocationKeys([locationId], savedWoeids),
      },
    },
  };
}

/** A widget whose place is no longer saved shows the current location. */
export const mapWidgetPlacements = ({ widgets }: LegacySnapshot, savedWoeids: number[]): WidgetPlacement[] =>
  (widgets?.placements ?? []).map(({ appWidgetId, woeid, showPhotoBackground }) => ({
    appWidgetId,
    locationToken: woeid > 0 && savedWoeids.includes(woeid) ? `saved.${woeid}` : CURRENT_LOCATION_KEY,
    showPhotoBackground,
  }));
