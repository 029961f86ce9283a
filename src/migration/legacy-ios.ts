/*
 * Turns the settings dictionary of the previous iOS application into the snapshot shape that the
 * Android data also yields. `readLegacySnapshot` fetches the dictionary and hands it to
 * `normalizeLegacyIosPlist`, which can also be called directly with a dictionary from elsewhere.
 * Places are bare identifiers here, so their names have to be resolved separately.
 */
import type { DevFallbackOptions, LegacyNotifications, LegacySnapshot } from './legacy-snapshot';
import { asBoolean, asNumber, asText, asWoeids } from './legacy-values';

/** The app group in which the previous iOS application kept its settings. */
export const LEGACY_SUITE = 'group.com.zarvo.weather';

export type LegacyIosDictionary = Record<string, unknown>;

const CELSIUS_KEY = 'weather-prefers-celsius-key';

const speedUnits = new Map<unknown, 'miles' | 'kilometers'>([
  [0, 'miles'],
  [1, 'kilometers'],
]);

/**
 * Any one of these keys brings the notifications block into being. The location id is left out on
 * purpose of that test: it is read only once the block exists.
 */
const notificationKeys = {
  morning: 'weather-morning-daily-notification-enabled',
  evening: 'weather-evening-daily-notification-enabled',
  morningTime: 'weather-daily-notifications-am-time',
  eveningTime: 'weather-daily-notifications-pm-time',
  severe: 'weather-severe-weather-notifications-enabled',
};

function readNotifications(dictionary: LegacyIosDictionary): LegacyNotifications | undefined {
  // Presence counts, not the value, so a switch stored as false still yields a block.
  if (!Object.values(notificationKeys).some((key) => key in dictionary)) return undefined;
  return {
    dailyMorningEnabled: Boolean(dictionary[notificationKeys.morning]),
    dailyEveningEnabled: Boolean(dictionary[notificationKeys.evening]),
    dailyMorningTime: asText(dictionary[notificationKeys.morningTime]) ?? '07:00',
    dailyEveningTime: asText(dictionary[notificationKeys.eveningTime]) ?? '20:00',
    severeEnabled: Boolean(dictionary[notificationKeys.severe]),
    locationId: asNumber(dictionary['weather-notifications-location-id']),
  };
}

export function normalizeLegacyIosPlist(
  dictionary: LegacyIosDictionary,
  { source, legacyAppVersion }: Omit<LegacySnapshot['meta'], 'platform'>,
): LegacySnapshot {
  // A missing key would read as fahrenheit here, so the unit is used below only if the key exists.
  // A stored 0 or false does mean fahrenheit.
  const temperature = dictionary[CELSIUS_KEY] ? 'celsius' : 'fahrenheit';
  // Anything but an array gives an empty place list.
  const followed = dictionary['weather-followed-locations'];
  return {
    meta: { platform: 'ios', source, legacyAppVersion },
    units: {
      temperature: CELSIUS_KEY in dictionary ? temperature : undefined,
      speed: speedUnits.get(dictionary['weather-speed-preference']),
    },
    savedLocations: { woeids: Array.isArray(followed) ? asWoeids(followed) : [] },
    location: {
      allowsLocationSharing: asBoolean(dictionary['weather-allows-location-sharing']),
      localLocationId: asNumber(dictionary['weather-local-location-id']),
    },
    notifications: readNotifications(dictionary),
  };
}

type SuiteOptions = DevFallbackOptions & {
  /**
   * May resolve to null or undefined when there is no suite.
   */
  readSuite: (suiteName: string) => Promise<LegacyIosDictionary | null | undefined>;
  suiteName?: string;
};

/** The iOS counterpart of the Android reader's `read`. A failed read counts as no data. */
export async function readLegacySnapshot({
  readSuite,
  suiteName = LEGACY_SUITE,
  devFallback = null,
  isDev = false,
}: SuiteOptions): Promise<LegacySnapshot | null> {
  const dictionary = await readSuite(suiteName).catch(() => null);
  // An empty dictionary counts as no data, or it would yield a snapshot without places or units in
  // place of null.
  if (!dictionary || Object.keys(dictionary).length === 0) return isDev ? devFallback : null;
  return normalizeLegacyIosPlist(dictionary, { source: suiteName });
}
