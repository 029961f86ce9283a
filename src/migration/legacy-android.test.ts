/*
 * Checks how stored Android preferences and location rows become a migration snapshot, and when
 * the reader resorts to the development fallback. Most cases pass a fragment of data through
 * `normalizeLegacyAndroid` and look at one block of the result. `toEqual` ignores undefined
 * properties, so fields that could not be read are simply missing from the expected objects.
 */
import type { LegacyAndroidData } from '@packages/platform/legacy-data';
import { buildDevFallbackSnapshot } from './dev-fallback';
import { androidRowsToResolved, createLegacyAndroidReader, normalizeLegacyAndroid } from './legacy-android';

const read = (part: Partial<LegacyAndroidData>) =>
  normalizeLegacyAndroid({ prefs: {}, locations: [], source: 'test', ...part });
const readPrefs = (prefs: LegacyAndroidData['prefs']) => read({ prefs });
/**
 * Takes woeids of unknown type, since the rows may hold numbers, numeric text or junk.
 */
const rows = (...woeids: unknown[]) => woeids.map((woeid) => ({ woeid, isCurrentLocation: 0 }));

// In the first case 3 has a position but no row and is dropped, while 4 has a row but no position
// and goes last. In the last case the positions are a number instead of text, so they count as
// empty.
it.each([
  ['the rows, ordered by the positions', '3, 1,2', rows(4, '2', 1), [1, 2, 4]],
  ['the positions when there are no rows', '3,1,x,,0,-5,2,3', [], [3, 1, 2]],
  ['the rows without the device location', undefined, [{ woeid: 9, isCurrentLocation: 1 }, ...rows(7)], [7]],
  ['the usable rows', 12, [...rows('Paris', null, 0, -1, 1.5, 8), null as never], [8]],
])('builds the place list from %s', (_, woeid_positions, locations, expected) => {
  expect(read({ prefs: { woeid_positions }, locations }).savedLocations.woeids).toEqual(expected);
});

// The second place keeps only its woeid: its city is empty, its latitude is the -1 marker, and its
// longitude is text rather than a number.
it('resolves places from the rows, leaving out empty and invalid fields', () => {
  const place = { city: 'Oslo', state: '', country: 'Norway', latitude: 59.9, longitude: 10.7 };
  const places = androidRowsToResolved([
    { woeid: 1, isCurrentLocation: 0, ...place },
    { woeid: '2', isCurrentLocation: 0, city: '', latitude: -1, longitude: '10' },
  ]);
  expect([...places.values()]).toEqual([
    {
      woeid: 1,
      name: 'Oslo',
      displayName: 'Oslo',
      contextLabel: 'Norway',
      centroidLatitude: 59.9,
      centroidLongitude: 10.7,
    },
    { woeid: 2 },
  ]);
});

// Units match by value and type, so the text `'0'` does not select celsius, and unknown names
// leave the unit unset.
it.each([
  [
    { TEMP_UNIT: 0, SPEED_DISTANCE_UNIT: 'MILES' },
    { temperature: 'celsius', speed: 'miles' },
  ],
  [
    { TEMP_UNIT: 1, SPEED_DISTANCE_UNIT: 'KILOMETERS' },
    { temperature: 'fahrenheit', speed: 'kilometers' },
  ],
  [{ TEMP_UNIT: '0', SPEED_DISTANCE_UNIT: 'KNOTS' }, {}],
])('reads the units %o', (prefs, units) => {
  expect(readPrefs(prefs).units).toEqual(units);
});

it('reads no notification settings from the location key alone', () => {
  expect(readPrefs({ key_notification_location: 7 }).notifications).toBeUndefined();
  // A key that is present with a null value is enough to create the block, which then consists of
  // defaults.
  expect(readPrefs({ key_daily_notification_enable: null }).notifications).toEqual({
    dailyMorningEnabled: false,
    dailyEveningEnabled: false,
    dailyMorningTime: '08:00',
    dailyEveningTime: '18:00',
    severeEnabled: false,
  });
});

// Both place lists are merged without duplicates. The leading space yields an empty token, which
// is dropped like `x`, while 0 is kept. The severe preference is false and overrides the feature
// switch, which is true.
it('reads times, places and both severe switches', () => {
  expect(
    readPrefs({
      key_daily_notification_enable: 1,
      key_daily_notification_hour_morning: 7,
      key_daily_notification_minute_morning: 5,
      key_daily_notification_hour_night: 21,
      key_daily_notification_minute_night: 30,
      key_daily_notification_locations_morning: ' 0 2459115 x',
      key_daily_notification_locations_afternoon: '99\n0',
      key_notification_location: '44418',
      pref_severe_notifications_enabled: false,
      key_severe_weather_feature_enabled: true,
    }).notifications,
  ).toEqual({
    dailyMorningEnabled: true,
    dailyEveningEnabled: false,
    dailyMorningTime: '07:05',
    dailyEveningTime: '21:30',
    dailyLocationIds: [0, 2459115, 99],
    severeEnabled: false,
    locationId: 44418,
  });
  // The feature switch decides only when the preference is absent.
  expect(readPrefs({ key_severe_weather_feature_enabled: true }).notifications?.severeEnabled).toBe(true);
});

// Entries without both numbers are skipped. Widget 13 keeps its photo because 0 is not the boolean
// false.
it('reads the widgets, with their photo unless it was switched off', () => {
  const prefs = { key_widget_locations: '12:2459115, 13 : -1,14,:5,a:6' };
  expect(
    read({ prefs, widgetPrefs: { '12_bg_photo': false, '13_bg_photo': 0 } }).widgets?.placements,
  ).toEqual([
    { appWidgetId: 12, woeid: 2459115, showPhotoBackground: false },
    { appWidgetId: 13, woeid: -1, showPhotoBackground: true },
  ]);
});

it('carries the version and the location switch only when they have the right type', () => {
  expect(readPrefs({ key_version: '1.4', key_enable_current_location: false })).toMatchObject({
    meta: { platform: 'android', source: 'test', legacyAppVersion: '1.4' },
    location: { allowsLocationSharing: false },
  });
  const { meta, location } = readPrefs({ key_version: 14, key_enable_current_location: 1 });
  expect([meta.legacyAppVersion, location.allowsLocationSharing]).toEqual([undefined, undefined]);
});

// The data has a source but neither preferences nor rows, which counts as empty.
it('returns the fallback for empty data in development only', async () => {
  const devFallback = buildDevFallbackSnapshot({ trial: '1' });
  const readData = async () => ({ prefs: {}, locations: [], source: 'test' });
  expect(await createLegacyAndroidReader({ readData, devFallback, isDev: false }).read()).toBeNull();
  expect(await createLegacyAndroidReader({ readData, devFallback, isDev: true }).read()).toMatchObject({
    units: { temperature: 'celsius' },
  });
});
