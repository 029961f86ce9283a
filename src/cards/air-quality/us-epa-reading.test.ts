import '@/i18n/set-up';
import type { UsEpaAirQuality } from '@/graphql/documents/air-quality';
import { i18n } from '@/i18n';
import { describeUsEpaReading, getScaleStops, startOnScale } from './us-epa-reading';

const good = { kind: 'US_EPA_GOOD', rangeMinimum: 0, rangeMaximum: 50 };
const moderate = { kind: 'US_EPA_MODERATE', rangeMinimum: 51, rangeMaximum: 100 };
const index = { kind: 'US_EPA', scaleMinimum: 0, scaleMaximum: 500, categories: [good, moderate] };
const aqi = { value: 42, valueText: '42', unit: 'US_EPA_AQI' };
const category = { kind: 'US_EPA_GOOD', levelText: 'Good', descriptionText: 'Clean air.' };

function describeWith(changes: object, reading: object = {}) {
  const conditions = { reading: { aqi, category, ...reading } };
  return describeUsEpaReading(
    { index: { ...index, ...changes }, conditions, source: null } as UsEpaAirQuality,
    i18n.t,
  );
}

it.each([
  ['a complete response', {}, {}, 'US EPA 42/500', true],
  ['no text for the value', {}, { aqi: { ...aqi, valueText: '' } }, 'US EPA 42/500', true],
  ['another unit', {}, { aqi: { ...aqi, unit: 'UAQI' } }, '42', false],
  ['an unknown category', {}, { category: { ...category, kind: 'GOOD' } }, '42', false],
  ['an empty scale range', { scaleMaximum: 0 }, {}, '42', false],
  // The score keeps its maximum, but one category makes no gradient.
  ['a single category', { categories: [good] }, {}, 'US EPA 42/500', false],
])('with %s', (_, changes, reading, scoreText, hasColors) => {
  const described = describeWith(changes, reading)!;
  expect([described.scoreText, getScaleStops(described) !== null]).toEqual([scoreText, hasColors]);
});

it('rejects a missing reading and another index', () => {
  expect(describeWith({ kind: 'UNIVERSAL' })).toBeNull();
  expect(describeWith({}, { aqi: null })).toBeNull();
});

it.each([
  [0, 15, 0],
  [0.5, 20, 90],
  [1, 15, 185],
  [0.1, 300, 0],
])('keeps an element at ratio %d and %d points wide inside the scale', (ratio, width, start) => {
  expect(startOnScale(ratio, 200, width)).toBe(start);
});
