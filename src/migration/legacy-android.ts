/*
 * Turns the preferences and location rows of the previous Android application into a
 * platform-neutral snapshot. The reader loads the raw data once, and `read` and `resolveLocations`
 * both draw on that result. Normalisation converts each value separately, so a malformed one is
 * dropped or defaulted without losing the rest. Saved places come from the rows, while their order
 * comes from a preference.
 */
import { formatDailyTime } from '@/notifications/daily-time';
import type { LegacyAndroidData, LegacyLocationRow } from '@packages/platform/legacy-data';
import type {
  DevFallbackOptions,
  LegacyNotifications,
  LegacyPlaces,
  LegacySnapshot,
  LegacyWidgetPlacement,
} from './legacy-snapshot';
import { asBoolean, asNumber, asText, asWoeid, asWoeids } from './legacy-values';

type Prefs = LegacyAndroidData['prefs'];

/**
 * Lookups compare by value and type, so anything but the numbers 0 and 1 leaves the unit
 * undefined.
 */
const temperatureUnits = new Map<unknown, 'celsius' | 'fahrenheit'>([
  [0, 'celsius'],
  [1, 'fahrenheit'],
]);
const speedUnits = new Map<unknown, 'miles' | 'kilometers'>([
  ['MILES', 'miles'],
  ['KILOMETERS', 'kilometers'],
]);

/** The snapshot has a notifications block if any of these is present. */
const notificationKeys = [
  'key_daily_notification_enable',
  'key_daily_notification_hour_morning',
  'key_daily_notification_minute_morning',
  'key_daily_notification_hour_night',
  'key_daily_notification_minute_night',
  'pref_severe_notifications_enabled',
  'key_severe_weather_feature_enabled',
  'key_daily_notification_locations_morning',
  'key_daily_notification_locations_afternoon',
];

/**
 * A preference of another type, or a missing one, reads as an empty list.
 */
const split = (value: unknown, separator: string | RegExp) =>
  typeof value === 'string' ? value.split(separator) : [];

/** -1 was stored for "no centroid". */
const asDegrees = (value: unknown) => (value === -1 ? undefined : asNumber(value));

/** The saved places, without the row that the previous application kept for the device location. */
export function androidRowsToResolved(rows: (LegacyLocationRow | null)[]): LegacyPlaces {
  // Insertion order matters, because the snapshot takes the row order from the keys. A repeated
  // woeid keeps its first position but the data of its last row.
  const places: LegacyPlaces = new Map();
  for (const row of rows) {
    const woeid = asWoeid(row?.woeid);
    // Covers null rows as well, for which the optional access above passes undefined.
    if (!row || row.isCurrentLocation === 1 || woeid === undefined) continue;
    const name = asText(row.city);
    places.set(woeid, {
      woeid,
      name,
      displayName: name,
      contextLabel: [row.state, row.country].filter(asText).join(', ') || undefined,
      centroidLatitude: asDegrees(row.latitude),
      centroidLongitude: asDegrees(row.longitude),
    });
  }
  return places;
}

/** The rows decide membership and the positions the order. Without rows, the positions decide both. */
function orderPlaces(rowWoeids: number[], positions: number[]) {
  // With rows 4, 2, 1 and positions 3, 1, 2, the members are 4, 2 and 1. The merged order 3, 1, 2,
  // 4 is then filtered to 1, 2, 4, so places without a position follow the others.
  const members = new Set(rowWoeids.length > 0 ? rowWoeids : positions);
  return [...new Set([...positions, ...rowWoeids])].filter((woeid) => members.has(woeid));
}

function readTime(prefs: Prefs, period: 'morning' | 'night', defaultHour: number) {
  // Hour and minute default separately: a stored hour of 7 without a minute is formatted from 7
  // and 0.
  const hour = asNumber(prefs[`key_daily_notification_hour_${period}`]) ?? defaultHour;
  const minute = asNumber(prefs[`key_daily_notification_minute_${period}`]) ?? 0;
  return formatDailyTime(hour, minute);
}

function readNotifications(prefs: Prefs): LegacyNotifications | undefined {
  // Tests for presence, not for a value: a key holding null still yields a block.
  if (!notificationKeys.some((key) => key in prefs)) return undefined;
  // Accepts 0 and negative numbers, which a check for valid woeids would drop. Filtering the
  // tokens as text also removes the empty ones left by surrounding spaces, which `Number` would
  // turn into 0.
  const listed = [
    ...split(prefs.key_daily_notification_locations_morning, /\s+/),
    ...split(prefs.key_daily_notification_locations_afternoon, /\s+/),
  ].filter((token) => /^-?\d+$/.test(token));
  // For the severe switch the user-facing preference wins even when it is false; only null or
  // undefined lets the feature key decide.
  return {
    dailyMorningEnabled: Boolean(prefs.key_daily_notification_enable),
    // Android stored an evening time, but had no switch for it.
    dailyEveningEnabled: false,
    dailyMorningTime: readTime(prefs, 'morning', 8),
    dailyEveningTime: readTime(prefs, 'night', 18),
    severeEnabled: Boolean(
      prefs.pref_severe_notifications_enabled ?? prefs.key_severe_weather_feature_enabled,
    ),
    locationId: asWoeid(prefs.key_notification_location),
    dailyLocationIds: listed.length > 0 ? [...new Set(listed.map(Number))] : undefined,
  };
}

function readWidgetPlacements({ prefs, widgetPrefs }: LegacyAndroidData) {
  return split(prefs.key_widget_locations, ',').flatMap((entry): LegacyWidgetPlacement[] => {
    // `13 : -1` gives widget 13 and woeid -1. An entry that does not match, such as `14`, leaves
    // both undefined and is skipped.
    const [, appWidgetId, woeid] = /^\s*(\d+)\s*:\s*(-?\d+)\s*$/.exec(entry) ?? [];
    if (!appWidgetId) return [];
    // Only a stored false hides the photo; a missing entry or a 0 keeps it.
    const showPhotoBackground = widgetPrefs?.[`${appWidgetId}_bg_photo`] !== false;
    return [{ appWidgetId: Number(appWidgetId), woeid: Number(woeid), showPhotoBackground }];
  });
}

export function normalizeLegacyAndroid(data: LegacyAndroidData): LegacySnapshot {
  const { prefs, locations, source } = data;
  const positions = asWoeids(split(prefs.woeid_positions, ','));
  const placements = readWidgetPlacements(data);
  return {
    meta: { platform: 'android', source, legacyAppVersion: asText(prefs.key_version) },
    units: {
      temperature: temperatureUnits.get(prefs.TEMP_UNIT),
      speed: speedUnits.get(prefs.SPEED_DISTANCE_UNIT),
    },
    savedLocations: { woeids: orderPlaces([...androidRowsToResolved(locations).keys()], positions) },
    location: { allowsLocationSharing: asBoolean(prefs.key_enable_current_location) },
    notifications: readNotifications(prefs),
    widgets: placements.length > 0 ? { placements } : undefined,
  };
}

/**
 * Widget preferences alone do not count as content.
 */
const hasContent = ({ prefs, locations }: LegacyAndroidData) =>
  Object.keys(prefs).length > 0 || locations.length > 0;

export type LegacyAndroidReader = {
  read: () => Promise<LegacySnapshot | null>;
  /** Covers every saved row, whichever identifiers are passed. */
  resolveLocations: (woeids: number[]) => Promise<LegacyPlaces>;
};

type ReaderOptions = DevFallbackOptions & { readData: () => Promise<LegacyAndroidData | null> };

/** Both operations share one call of `readData`. A failed call counts as no data. */
export function createLegacyAndroidReader({
  readData,
  devFallback = null,
  isDev = false,
}: ReaderOptions): LegacyAndroidReader {
  // Holds the promise rather than its result, so calls that overlap share one read too.
  let load: Promise<LegacyAndroidData | null> | undefined;
  async function getData() {
    // The failure is caught inside the stored promise, so a failed read is remembered as null and
    // not tried again by this reader.
    const data = await (load ??= readData().catch(() => null));
    return data && hasContent(data) ? data : null;
  }
  return {
    async read() {
      const data = await getData();
      if (data) return normalizeLegacyAndroid(data);
      return isDev ? devFallback : null;
    },
    // Does not use the development fallback: without stored data the map is empty, even in
    // development.
    resolveLocations: async () => androidRowsToResolved((await getData())?.locations ?? []),
  };
}
