import type { DayPart, Hour } from '@/graphql/documents/forecast';
import { chooseDayPart } from './day-part';
import { columnHeight, columnsToFill } from './skeleton-columns';

const SUNSET = 1000;
const MIDNIGHT = 1500;
const SUNRISE = 2000;
const dayTime = { dayText: 'Today', sunsetTime: SUNSET } as DayPart;
const nightTime = { dayText: 'Tonight' } as DayPart;
const tomorrow = { dayText: 'Tomorrow', sunriseTime: SUNRISE } as DayPart;
const today = { dayTime, nightTime, tomorrow };
const withoutSunset = { ...dayTime, sunsetTime: null };
const polar = { dayTime: null, nightTime, tomorrow: { ...tomorrow, sunriseTime: null } };

it.each([
  ['the first tile, whatever its hour', today, 0, 5000, 'Today'],
  ['an hour before sunset', today, 1, SUNSET - 1, 'Today'],
  ['the hour of sunset', today, 1, SUNSET, 'Tonight'],
  ['the hour of sunrise', today, 1, SUNRISE, 'Tomorrow'],
  ['an hour without a time', today, 1, null, 'Today'],
  ['the evening', { ...today, dayTime: null }, 1, SUNSET, 'Tonight'],
  ['tomorrow without a night', { ...today, nightTime: null }, 1, SUNRISE, 'Tomorrow'],
  ['the night before a sunrise', today, 1, SUNRISE - 1, 'Tonight'],
  ['the last hour before midnight, when no sunrise follows', polar, 1, MIDNIGHT - 1, 'Tonight'],
  ['midnight, when no sunrise follows', polar, 1, MIDNIGHT, 'Tomorrow'],
  ['a day without a sunset', { ...today, dayTime: withoutSunset }, 1, SUNSET, 'Today'],
  ['neither day nor night', { ...today, dayTime: null, nightTime: null }, 1, SUNRISE, undefined],
])('chooses the day part for %s', (_, parts, firstVisible, forecastTime, expected) => {
  const hours = [{ forecastTime }, { forecastTime }] as Hour[];
  expect(chooseDayPart(parts, hours, firstVisible, MIDNIGHT)?.dayText).toBe(expected);
});

it('fills the skeleton strip with columns', () => {
  expect([0, 336, 337, 720].map(columnsToFill)).toEqual([5, 5, 6, 11]);
  expect([0, 4, 8].map(columnHeight)).toEqual([106, 128, 106]);
});
