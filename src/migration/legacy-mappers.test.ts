import { mapNotifications, mapSavedLocations, mapUnits, mapWidgetPlacements } from './legacy-mappers';
import type { LegacyNotifications, LegacySnapshot } from './legacy-snapshot';

const snapshot: LegacySnapshot = { units: {}, woeids: [2459115, 44418], widgetPlacements: [] };
const notifications = { dailyEnabled: true, dailyTime: '07:00', severeEnabled: true };
const mapped = (part: Partial<LegacyNotifications>) =>
  mapNotifications({ ...snapshot, notifications: { ...notifications, ...part } })!.preferences;

it('keeps the order of the places, named or not', () => {
  const places = new Map([[44418, { woeid: 44418, name: 'London', contextLabel: 'England' }]]);
  expect(mapSavedLocations(snapshot, places)).toEqual({
    version: 2,
    savedLocations: [{ woeid: 2459115 }, { woeid: 44418, name: 'London', contextLabel: 'England' }],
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
])('moves the daily notification from %s to %s', (dailyTime, time) => {
  expect(mapped({ dailyTime }).daily).toMatchObject({ enabled: true, time });
  expect(mapped({ dailyTime, dailyEnabled: false }).daily).toMatchObject({ enabled: false, time: '08:00' });
});

it.each([
  ['no place', {}, ['current']],
  ['a saved place', { locationId: 44418 }, [44418]],
  ['another place', { locationId: 99 }, []],
  ['a list', { locationId: 44418, dailyLocationIds: [0, 2459115, 99, -1] }, ['current', 2459115]],
])('keeps the daily notification for %s', (_, part, locations) => {
  const { daily, severe } = mapped(part);
  expect(daily.locations).toEqual(locations);
  expect(severe).toEqual({ enabled: true, severities: ['extreme', 'severe'], locations: ['current'] });
});

it('has a widget without a saved place show the current location', () => {
  const widgetPlacements = [44418, 99, 0, -1].map((woeid, appWidgetId) => ({
    appWidgetId,
    woeid,
    showPhotoBackground: appWidgetId > 1,
  }));
  expect(mapWidgetPlacements({ ...snapshot, widgetPlacements })).toEqual([
    { appWidgetId: 0, locationToken: 'saved.44418', showPhotoBackground: false },
    { appWidgetId: 1, locationToken: 'current', showPhotoBackground: false },
    { appWidgetId: 2, locationToken: 'current', showPhotoBackground: true },
    { appWidgetId: 3, locationToken: 'current', showPhotoBackground: true },
  ]);
});
