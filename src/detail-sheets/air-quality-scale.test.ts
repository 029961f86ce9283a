import { clampedAqiRatio, epaGradientStops, isKnownEpaCategory } from './air-quality-scale';

it.each([
  [[250, 500], 0.5],
  [[600, 500, 0], 1],
  [[-10, 500], 0],
  [[75, 100, 50], 0.5],
  [[40, 50, 50], 0],
  [[NaN, 500], 0],
  [[null, 500], 0],
  [[40, null], 0],
] as [Parameters<typeof clampedAqiRatio>, number][])('clampedAqiRatio of %j is %d', (scale, ratio) => {
  expect(clampedAqiRatio(...scale)).toBe(ratio);
});

it.each([
  ['US_EPA_GOOD', true],
  ['GOOD', false],
  ['toString', false],
  ['', false],
  [null, false],
])('isKnownEpaCategory of %j is %s', (kind, isKnown) => {
  expect(isKnownEpaCategory(kind)).toBe(isKnown);
});

const category = (name: string, rangeMinimum: number, rangeMaximum: number) => ({
  kind: `US_EPA_${name}`,
  rangeMinimum,
  rangeMaximum,
});
const [good, moderate, unhealthy] = [
  category('GOOD', 0, 50),
  category('MODERATE', 51, 100),
  category('UNHEALTHY', 151, 200),
];

it('puts a stop at the minimum of each category, sorted, without mutating the input', () => {
  const delivered = [unhealthy, good, moderate];
  expect(epaGradientStops(delivered, 0, 500)).toEqual([
    { kind: 'US_EPA_GOOD', location: 0 },
    { kind: 'US_EPA_MODERATE', location: 0.102 },
    { kind: 'US_EPA_UNHEALTHY', location: 0.302 },
  ]);
  expect(delivered[0]).toBe(unhealthy);
});

it.each([
  ['one category', [good], 500],
  ['no maximum', [good, moderate], null],
  ['an empty range', [good, moderate], 0],
  ['an unknown category', [good, category('PURPLE', 51, 100)], 500],
  ['an inverted category range', [good, category('MODERATE', 100, 51)], 500],
  ['a null category', [good, moderate, null], 500],
])('returns no stops for a scale with %s', (_, categories, maximum) => {
  expect(epaGradientStops(categories, 0, maximum)).toBeNull();
});
