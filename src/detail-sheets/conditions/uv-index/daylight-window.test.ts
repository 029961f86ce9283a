/*
 * Checks how many hours the daylight window keeps and which labels its two ends get, on an hourly
 * grid that is offset by half an hour.
 */
import type { DetailsHour } from '@/graphql/documents/condition-details';
import { getUvDaylightWindow, type SunTimes } from './daylight-window';

/** Local hours that start at half past a UTC hour, as in India. */
const time = (hour: number) => 1800 + hour * 3600;
/**
 * Two days of hours, so that a sunset after midnight still has a slot.
 */
const hours = Array.from(
  { length: 48 },
  (_, hour) => ({ forecastTime: time(hour), timeText: `${hour}` }) as DetailsHour,
);
const sun = (rise: number, set: number): SunTimes => ({
  sunriseTime: time(rise),
  sunriseTimeText: 'rise',
  sunsetTime: time(set),
  sunsetTimeText: 'set',
});

// Sunrise 6.67 rounds to slot 7 and sunset 20.17 to slot 20, which makes 14 hours. At 14.5, slots
// 7 to 13 have ended and 7 remain.
it.each([
  ['before dawn', sun(6.67, 20.17), true, 3, [14, 'rise', 'set']],
  ['with a sunrise at the half hour', sun(6.5, 20.17), true, 3, [14, 'rise', 'set']],
  ['in the afternoon', sun(6.67, 20.17), true, 14.5, [7, '14', 'set']],
  ['in the last hour', sun(6.67, 20.17), true, 20.5, [1, '20', 'set']],
  ['after the last hour', sun(6.67, 20.17), true, 21, [0, null, null]],
  ['of another day', sun(6.67, 20.17), false, 21, [14, 'rise', 'set']],
  ['with a sunset after midnight', sun(2, 24.8), true, 23, [3, '23', 'set']],
  ['without a sunset', { ...sun(6, 0), sunsetTime: null }, true, 40, [8, '40', '47']],
])('the daylight window %s', (_, sunTimes, isToday, now, expected) => {
  const daylight = getUvDaylightWindow({ hours: [null, ...hours], sunTimes, isToday, nowSeconds: time(now) });
  expect([daylight.hours.length, daylight.firstLabel, daylight.lastLabel]).toEqual(expected);
});
