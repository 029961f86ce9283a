/*
 * Checks the conversion of the iOS settings dictionary, the development fallback and the lookup of
 * place names through the gateway. The dictionary cases go through `readLegacySnapshot` with a
 * stubbed suite, so they cover reading and normalising together.
 */
import { respondFrom, createTestClient } from '@/graphql/testing';
import { buildDevFallbackSnapshot } from './dev-fallback';
import { createGatewayPlaceResolver } from './gateway-place-resolver';
import { type LegacyIosDictionary, readLegacySnapshot } from './legacy-ios';

const read = (dictionary: LegacyIosDictionary) => readLegacySnapshot({ readSuite: async () => dictionary });

// `'Paris'` is dropped and the text `'44418'` becomes a number. The evening time is taken as
// stored, while the missing morning time becomes 07:00.
it('normalises the settings dictionary, with defaults for missing times', async () => {
  expect(
    await read({
      'weather-prefers-celsius-key': 0,
      'weather-speed-preference': 1,
      'weather-followed-locations': ['44418', 'Paris', 7],
      'weather-allows-location-sharing': true,
      'weather-local-location-id': 9,
      'weather-evening-daily-notification-enabled': 1,
      'weather-daily-notifications-pm-time': '19:30',
      'weather-notifications-location-id': 7,
    }),
  ).toEqual({
    meta: { platform: 'ios', source: 'group.com.zarvo.weather' },
    units: { temperature: 'fahrenheit', speed: 'kilometers' },
    savedLocations: { woeids: [44418, 7] },
    location: { allowsLocationSharing: true, localLocationId: 9 },
    notifications: {
      dailyMorningEnabled: false,
      dailyEveningEnabled: true,
      dailyMorningTime: '07:00',
      dailyEveningTime: '19:30',
      severeEnabled: false,
      locationId: 7,
    },
  });
});

// The location id is not among the keys that call for a notifications block, so alone it creates
// none.
it('invents neither a temperature unit nor notification settings', async () => {
  const snapshot = await read({ 'weather-notifications-location-id': 7 });
  expect([snapshot?.units, snapshot?.notifications]).toEqual([{}, undefined]);
});

// An empty suite and a rejected read must end the same way: null normally, the fallback itself in
// development.
it.each([
  ['is empty', async () => ({})],
  ['cannot be read', () => Promise.reject(new Error('no suite'))],
])('falls back in development only when the suite %s', async (_, readSuite) => {
  const devFallback = buildDevFallbackSnapshot({ trial: '1' });
  expect(await readLegacySnapshot({ readSuite, devFallback })).toBeNull();
  expect(await readLegacySnapshot({ readSuite, devFallback, isDev: true })).toBe(devFallback);
});

// A valid dictionary beats the sample, which has three places. Broken JSON falls through to the
// sample, but only for a trial of exactly `'1'`; an array is no dictionary.
it.each([
  [{ dictionaryJson: '{"weather-followed-locations":[5]}', trial: '1' }, 1],
  [{ dictionaryJson: '{broken', trial: '1' }, 3],
  [{ dictionaryJson: '[5]', trial: 'true' }, undefined],
])('builds the fallback from %o', (environment, placeCount) => {
  expect(buildDevFallbackSnapshot(environment)?.savedLocations.woeids.length).toBe(placeCount);
});

// Place 2 has an empty name and place 3 throws, yet place 1 must still be resolved.
it('resolves names through the gateway, leaving out nameless and failed places', async () => {
  const zarvoWeatherData = ({ input: { woeid } }: { input: { woeid: number } }) => {
    if (woeid === 3) throw new Error('unknown place');
    return { location: { woeid, name: woeid === 1 ? 'Oslo' : '', latitude: 59.9 } };
  };
  const { client } = createTestClient(respondFrom({ zarvoWeatherData }));
  const places = await createGatewayPlaceResolver(client)([1, 2, 3]);
  expect([...places]).toEqual([[1, { woeid: 1, name: 'Oslo', centroidLatitude: 59.9 }]]);
});
