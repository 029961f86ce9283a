import { config } from '@/core/config';
import type { PersistedSavedLocationsPayload } from '@/core/places';
import type { PersistedUnitsPreferencePayload } from '@/core/units';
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
import type { LegacyNotifications, LegacyPlaces, LegacySnapshot } from './legacy-snapshot';

/** A place that nobody has named is kept by its identifier alone. */
export const mapSavedLocations = (
  { woeids }: LegacySnapshot,
  places?: LegacyPlaces,
): PersistedSavedLocationsPayload => ({
  version: config.locationsStorageVersion,
  savedLocations: woeids.map((woeid) => places?.get(woeid) ?? { woeid }),
});

export function mapUnits({ units }: LegacySnapshot): PersistedUnitsPreferencePayload | null {
  if (!units.temperature) return null;
  const celsiusUnits = units.speed === 'miles' ? 'UK_HYBRID' : 'METRIC';
  return {
    version: config.unitsPreferenceStorageVersion,
    unitSystem: units.temperature === 'fahrenheit' ? 'IMPERIAL' : celsiusUnits,
  };
}

const MINUTES_PER_DAY = 24 * 60;
const twoDigits = (value: number) => String(value).padStart(2, '0');

/** The previous application knew every minute, this one the quarters of an hour. */
function toDailyTime(time: string): DailyTime {
  const [, hour, minute] = /^(\d{1,2}):(\d{2})$/.exec(time)?.map(Number) ?? [];
  if (hour === undefined || minute === undefined || hour > 23 || minute > 59) return DEFAULT_DAILY_TIME;
  const quarters = Math.round((hour * 60 + minute) / QUARTER_HOUR_MINUTES);
  const rounded = (quarters * QUARTER_HOUR_MINUTES) % MINUTES_PER_DAY;
  return `${twoDigits(Math.floor(rounded / 60))}:${twoDigits(rounded % 60)}`;
}

/** Places that are no longer saved get no notifications. */
function getDailyLocations(
  { dailyLocationIds, locationId = 0 }: LegacyNotifications,
  savedWoeids: number[],
): LocationKey[] {
  const keys = (dailyLocationIds ?? [locationId]).map((id) => (id > 0 ? id : CURRENT_LOCATION_KEY));
  return [...new Set(keys)].filter((key) => key === CURRENT_LOCATION_KEY || savedWoeids.includes(key));
}

export function mapNotifications({
  notifications,
  woeids,
}: LegacySnapshot): PersistedNotificationPreferencesPayload | null {
  if (!notifications) return null;
  const { dailyEnabled, dailyTime, severeEnabled } = notifications;
  return {
    version: config.notificationPreferencesStorageVersion,
    preferences: {
      daily: {
        enabled: dailyEnabled,
        time: dailyEnabled ? toDailyTime(dailyTime) : DEFAULT_DAILY_TIME,
        locations: getDailyLocations(notifications, woeids),
      },
      severe: {
        enabled: severeEnabled,
        severities: DEFAULT_NOTIFICATION_PREFERENCES.severe.severities,
        // The previous application reported severe weather for wherever the user was.
        locations: [CURRENT_LOCATION_KEY],
      },
    },
  };
}

/** A widget whose place is no longer saved shows the current location. */
export const mapWidgetPlacements = ({ widgetPlacements, woeids }: LegacySnapshot): WidgetPlacement[] =>
  widgetPlacements.map(({ appWidgetId, woeid, showPhotoBackground }) => ({
    appWidgetId,
    locationToken: woeids.includes(woeid) ? `saved.${woeid}` : CURRENT_LOCATION_KEY,
    showPhotoBackground,
  }));
