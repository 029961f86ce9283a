import type { Hour } from '@/graphql/documents/forecast';
import { edgeTapDirection, firstVisibleTile, pagedOffset, tileHeights, tileWidthAt } from './scroll-layout';
import { normalizeSunLabel, sunLabelLineCount } from './tile-texts';

const hour = (value: number | null, conditionIconName = 'Sun') =>
  ({ conditionIconName, temperature: { value, valueText: '' } }) as Hour;

it.each([
  ['follow the temperature', [hour(0), hour(11), hour(22)], [106, 117, 128]],
  ['are minimal at a constant temperature', [hour(5), hour(5)], [106, 106]],
  ['exclude sun events from the range', [hour(10), hour(20), hour(0, 'Sunset')], [106, 128, 84]],
  ['are minimal where a temperature is missing', [hour(-10), hour(null), hour(0)], [106, 106, 128]],
  ['are minimal without any temperature', [hour(null), hour(9, 'Sunrise')], [106, 106]],
])('tile heights %s', (_, hours, heights) => {
  expect(tileHeights(hours)).toEqual(heights);
});

it('tiles widen with the font scale', () => {
  expect([1, 1.3, 2].map(tileWidthAt)).toEqual([56, 73, 112]);
});

const layout = { tileWidth: 56, count: 24, edgePadding: 12 };
const end = 24 * 64 - 8 + 24 - 390;

it.each([
  ['one tile stays in view', 1, 0, 320],
  ['the last page shows the very end', 1, 1000, end],
  ['stops at the end', 1, end, end],
  ['a page back', -1, 640, 320],
  ['the first page begins at the start', -1, 64, 0],
] as const)('paging: %s', (_, direction, offset, expected) => {
  expect(pagedOffset(direction, { offset, width: 390 }, layout)).toBe(expected);
});

it('does not scroll a strip that fits or is not yet measured', () => {
  expect(pagedOffset(1, { offset: 0, width: 390 }, { ...layout, count: 3 })).toBe(0);
  expect(pagedOffset(-1, { offset: 0, width: 0 }, layout)).toBe(0);
});

it('finds the first tile that is at least half visible', () => {
  const firstAt = (offset: number) => firstVisibleTile({ offset, width: 390 }, layout);
  expect([0, 40, 41, 104, 105, 9999].map(firstAt)).toEqual([0, 0, 1, 1, 2, 23]);
});

it.each([
  [44, 390, false, 'earlier'],
  [45, 390, false, null],
  [346, 390, false, 'later'],
  [346, 390, true, 'earlier'],
  [10, 390, true, 'later'],
  [40, 60, false, 'earlier'],
  [10, 0, false, null],
])('a tap at %s of %s, right to left %s, pages to %s hours', (x, width, isRTL, direction) => {
  expect(edgeTapDirection(x, width, isRTL)).toBe(direction);
});

it.each([
  ['Sunset', 'Sunset', 1],
  ['Lever du soleil', 'Lever du soleil', 2],
  ['Solopgang\u00A0nu', 'Solopgang nu', 2],
  ['Sonnen\u00ADuntergang', 'Sonnen\u00ADuntergang', 2],
  ['Solnedgang', 'Solnedgang', 2],
])('normalizes the sun label %s and counts its lines', (label, text, lines) => {
  expect(normalizeSunLabel(label)).toBe(text);
  expect(sunLabelLineCount(text, true)).toBe(lines);
});
