import { mapNotifications, mapSavedLocations, mapUnits, mapWidgetPlacements } from './legacy-mappers';
import type { LegacyNotifications, LegacySnapshot } from './legacy-snapshot';

const woeids = [2459115, 44418];
const snapshot: LegacySnapshot = {
  meta: { platform: 'android', source: 'test' },
  units: {},
  savedLocations: { woeids },
  location: {},
};
const notifications = {
  dailyMorningEnabled: true,
  dailyEveningEnabled: false,
  dailyMorningTime: '07:00',
  dailyEveningTime: '20:10',
  severeEnabled: true,
};
const mapped = (part: Partial<LegacyNotifications>, platform: 'android' | 'ios' = 'android') =>
  mapNotifications(
    { ...snapshot, meta: { platform, source: 'test' }, notifications: { ...notifications, ...part } },
    woeids,
  )!.preferences;

it('keeps the order of the places, named or not', () => {
  const places = new Map([[44418, { woeid: 44418, name: 'London', contextLabel: 'England' }]]);
  expect(mapSavedLocations(snapshot, places)).toEqual({
    version: 2,
    savedLocations: [{ woeid: 2459115 }, { woeid: 44418, name: 'London', contextLabel: 'England' }],
    selectedWoeid: 2459115,
  });
});

it.each([
  [44418, [44418, 2459115]],
  [-1, woeids],
])('puts the iOS local place %i first if it is a real place', (localLocationId, expected) => {
  const { savedLocations } = mapSavedLocations({ ...snapshot, location: { localLocationId } });
  expect(savedLocations.map(({ woeid }) => woeid)).toEqual(expected);
});

it('takes the evening time when only that notification was on, and one place for both types on iOS', () => {
  const evening = { dailyMorningEnabled: false, dailyEveningEnabled: true };
  expect(mapped({ ...evening, locationId: 44418, dailyLocationIds: [0] }, 'ios')).toMatchObject({
    daily: { enabled: true, time: '20:15', locations: [44418] },
    severe: { locations: [44418] },
  });
});

it.each([
  ['fahrenheit', 'kilometers', 'IMPERIAL'],
  ['celsius', 'miles', 'UK_HYBRID'],
  ['celsius', 'kilometers', 'METRIC'],
  ['celsius', undefined, 'METRIC'],
  [undefined, 'miles', undefined],
] as const)('maps %s and %s to %s', (temperature, speed, unitSystem) => {
  expect(mapUnits({ ...snapshot, units: { temperature, speed } })?.unitSystem).toBe(unitSystem);
});

it.each([
  ['08:07', '08:00'],
  ['08:08', '08:15'],
  ['07:53', '08:00'],
  ['23:53', '00:00'],
  ['24:00', '08:00'],
  ['09:75', '08:00'],
  ['7.5:00', '08:00'],
])('rounds the daily time %s to %s', (dailyMorningTime, time) => {
  expect(mapped({ dailyMorningTime }).daily).toMatchObject({ enabled: true, time });
  expect(mapped({ dailyMorningTime, dailyMorningEnabled: false }).daily).toMatchObject({
    enabled: false,
    time: '08:00',
  });
});

it.each([
  ['no place', {}, ['current']],
  ['a saved place', { locationId: 44418 }, [44418]],
  ['another place', { locationId: 99 }, []],
  ['a list', { locationId: 44418, dailyLocationIds: [0, 2459115, 99, -1] }, ['current', 2459115]],
])('maps the daily locations from %s', (_, part, locations) => {
  const { daily, severe } = mapped(part);
  expect(daily.locations).toEqual(locations);
  expect(severe).toEqual({ enabled: true, severities: ['extreme', 'severe'], locations: ['current'] });
});

it('maps a widget whose place is not saved to the current location', () => {
  const placements = [44418, 99, 0, -1].map((woeid, appWidgetId) => ({
    appWidgetId,
    woeid,
    showPhotoBackground: appWidgetId > 1,
  }));
  expect(mapWidgetPlacements({ ...snapshot, widgets: { placements } }, woeids)).toEqual([
    { appWidgetId: 0, locationToken: 'saved.44418', showPhotoBackground: false },
    { appWidgetId: 1, locationToken: 'current', showPhotoBackground: false },
    { appWidgetId: 2, locationToken: 'current', showPhotoBackground: true },
    { appWidgetId: 3, locationToken: 'current', showPhotoBackground: true },
  ]);
});
