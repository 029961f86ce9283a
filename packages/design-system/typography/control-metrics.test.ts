/*
 * Pins the sizes computed for buttons and icon buttons, at several font scales and with known,
 * unknown and missing metrics. Fixtures override a few records of the light theme, so the other
 * values come from the real tokens.
 */
import { themes } from '../theme/themes';
import { getButtonControlMetrics, getIconButtonControlMetrics, getSafeIconCell } from './control-metrics';
import { fontMetrics } from './font-metrics';

type Components = (typeof themes.light)['components'];
/**
 * Replaces whole records and does not merge them: a field left out of an override is absent, not
 * inherited.
 */
const withRecords = (records: object) => ({
  components: { ...themes.light.components, ...records } as Components,
});

const button = (fontFamily: string) =>
  withRecords({
    'button/size/md/root/rest': { padding: 12 },
    'button/size/md/icon/rest': { fontSize: 16 },
    'button/size/md/rootText/rest': { fontFamily, fontSize: 16, lineHeight: 20 },
  });

it('gives icons a line height that does not clip their outlines', () => {
  expect([12, 16, 24, 32].map(getSafeIconCell)).toEqual([14, 18, 27, 35]);
});

it('has metrics for every face', () => {
  // Adding or removing a face means updating this count.
  expect(Object.keys(fontMetrics)).toHaveLength(116);
  expect(fontMetrics['ZarvoSans-Regular']).toMatchObject({ unitsPerEm: 2000, ascent: 1904 });
});

// At scale 1 the height is 2 * 12 + 20 = 44. An unknown face needs a line of 16 * 1.3, rounded up
// to 21, which leaves (44 - 21) / 2 = 11.5 of padding.
it.each([
  [
    'ZarvoProductSans-Medium',
    1,
    { minHeight: 44, labelLineHeight: 20, iconCellHeight: 18, paddingVertical: 12 },
  ],
  ['ZarvoProductSans-Medium', 1.5, { minHeight: 54, paddingVertical: 12 }],
  ['ZarvoProductSans-Medium, sans-serif', 1, { labelLineHeight: 20 }],
  ['unknown face', 1, { minHeight: 44, labelLineHeight: 21, paddingVertical: 11.5 }],
  ['ZASans', 1, { minHeight: 44, labelLineHeight: 24, paddingVertical: 10 }],
  // Without a scale of its own, an icon's cell grows with the icon.
  ['ZarvoProductSans-Medium', { label: 1, icon: 2 }, { minHeight: 56, paddingVertical: 10 }],
])('fits the lines of a button with %s at scale %o', (face, scale, expected) => {
  expect(getButtonControlMetrics(button(face), 'md', scale)).toMatchObject(expected);
});

it.each([
  ['xs', 1, [24, 18, 3, false]],
  ['sm', 1, [32, 18, 7, false]],
  ['md', 1, [40, 18, 11, false]],
  ['lg', 1, [48, 27, 10.5, false]],
  ['xl', 1, [64, 35, 14.5, false]],
  ['md', 1.5, [48, 18, 10.5, false]],
])('measures an icon button of size %s at scale %d', (size, scale, expected) => {
  // Object.values ties the expected arrays to the property order of the returned object. The icon
  // cell is reported unscaled: at 1.5 the md cell stays 18 but takes up 27 of the 48.
  expect(Object.values(getIconButtonControlMetrics(themes.light, size, scale))).toEqual(expected);
});

it('keeps a height token at every scale, and never returns negative padding', () => {
  const theme = withRecords({
    'iconButton/size/md/root/rest': { padding: 12, height: 44 },
    'iconButton/size/xl/root/rest': { padding: 16, height: 44 },
  });
  // The md cell of 18 grows to 36 and then 54, so the padding is 13, 4 and then 0 in place of -5.
  const paddings = [1, 2, 3].map((scale) => getIconButtonControlMetrics(theme, 'md', scale));
  expect(paddings.map(({ minHeight, paddingVertical }) => [minHeight, paddingVertical])).toEqual([
    [44, 13],
    [44, 4],
    [44, 0],
  ]);
  // The height token of xl is ignored, as only xs to lg may be fixed: 2 * 16 of padding and a line
  // of 32 give 64.
  expect(getIconButtonControlMetrics(theme, 'xl')).toMatchObject({ minHeight: 64, hasExplicitHeight: false });
});
