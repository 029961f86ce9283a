/*
 * Pins the numbers, texts and orders that the condition cards derive from raw data, with one table
 * of cases for each helper. The i18n set-up is imported for its side effect, and the age texts are
 * then read through the real translator.
 */
import type { DetailsHour } from '@/graphql/documents/condition-details';
import { i18n, type Translate } from '@/i18n';
import '@/i18n/set-up';
import { formatUpdatedAgo } from './about/about-rows';
import { getDewPointChartValue } from './humidity/dew-point';
import { sortPollenPlants } from './pollen/sort-pollen-plants';
import { directionArrows, getWindChartDomain } from './wind/wind-chart';

it.each([
  [-30, 'Just now'],
  [59, 'Just now'],
  [3599, '59 min ago'],
  [3600, '1 hour ago'],
  [25 * 3600, '25 hours ago'],
])('an observation %d s old reads "%s"', (age, text) => {
  // The observation time is in seconds and the current time in milliseconds: both count from the
  // same 100,000 s. An age of -30 puts the observation in the future.
  expect(formatUpdatedAgo(i18n.t as Translate, 100_000 - age, 100_000_000)).toBe(text);
});

it.each([
  [50, 'FAHRENHEIT', 50],
  [20, 'CELSIUS', 75],
  [-10, null, 14.76],
])('a dew point of %d %s plots at %d', (value, unit, height) => {
  // 50 °F is 10 °C, the middle of the curve. 20 °C is one scale step above it: atan(1) / π adds
  // 0.25, which gives 75. A null unit counts as Celsius.
  expect(getDewPointChartValue(value, unit)).toBeCloseTo(height);
});

it.each([
  [{ value: 3, peakValue: null }, 'kph', 16.09],
  [{ value: null }, 'knots', 8.69],
  [{ value: 12, peakValue: 30 }, 'mph', 33],
] as const)('the wind chart of %o in %s ends at %d', (point, unit, top) => {
  // 16.09 km/h and 8.69 knots both equal 10 mph, and 33 is the peak of 30 plus a tenth.
  expect(getWindChartDomain([point], unit)[1]).toBeCloseTo(top);
});

it.each([
  ['UTC', ['ArrowUp', undefined, undefined]],
  ['Europe/Paris', [undefined, 'ArrowLeft', undefined]],
  ['Nowhere/Unknown', [undefined, undefined, undefined]],
  [undefined, [undefined, undefined, undefined]],
])('shows wind arrows under the even hours of %s', (timeZone, arrows) => {
  const hours = ['ArrowUp', 'ArrowLeft', 'Sun'].map(
    (iconName, hour) => ({ forecastTime: hour * 3600, mph: { iconName } }) as DetailsHour,
  );
  // Paris is an hour ahead of UTC here, so the second hour reads 2:00 there. The third is even in
  // UTC, but its icon is not an arrow.
  expect(directionArrows(hours, timeZone)).toEqual(arrows);
});

it.each([
  ['de', ['Ölbaum', 'Pappel', 'Birke']],
  ['sv', ['Pappel', 'Ölbaum', 'Birke']],
])('sorts plants by level, then by name in the collation of %s', (language, names) => {
  const plants = [
    { kindText: 'Birke', level: 'LOW' },
    { kindText: 'Pappel', level: 'HIGH' },
    { kindText: 'Ölbaum', level: 'HIGH' },
  ];
  // German sorts Ö with O, before P, while Swedish puts it after Z. Birke comes last in both
  // because its level is lower.
  expect(sortPollenPlants(plants, language).map(({ kindText }) => kindText)).toEqual(names);
});
