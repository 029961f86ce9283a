import { listPages } from '@/pager/forecast-pages';
import {
  getForecastLayout,
  getImageHeights,
  getPageCentroidCoordinates,
  getSheetSnapPoint,
  getSheetTops,
} from './forecast-layout';
import { applyOverdragResistance, planSettling } from './weather-sheet/sheet-motion';

it.each([
  [390, 844, 'oneColumn', 520, 292.5],
  [767, 767, 'oneColumn', 1022.67, 575.25],
  [844, 390, 'twoColumn', 273, 214.5],
  [800, 1280, 'twoColumn', 896, 600],
  [1280, 800, 'twoColumn', 560, 440],
])('lays a window of %i by %i out in %s', (width, height, layout, max, min) => {
  expect(getForecastLayout(width)).toBe(layout);
  const { maxImageHeight, minImageHeight } = getImageHeights(width, height);
  expect(maxImageHeight).toBeCloseTo(max, 2);
  expect(minImageHeight).toBeCloseTo(min, 2);
});

it('leaves a point of the sheet below a photo that fills the window', () => {
  const tops = getSheetTops(getImageHeights(600, 600), 70);
  expect(tops).toEqual({ rest: 750, photoShrunk: 400, raised: 74 });
  expect(getSheetSnapPoint(600, tops.rest)).toBe(1);
});

it('finds the centre of saved places that have one', () => {
  const known = {
    woeid: 1,
    name: '',
    contextLabel: '',
    centroidLatitude: 51.507351,
    centroidLongitude: -0.127758,
  };
  const places = [known, { ...known, woeid: 2, centroidLongitude: undefined }];
  const centres = listPages(true, [1, 2]).map((page) => getPageCentroidCoordinates(page, places));
  expect(centres).toEqual([null, { latitude: 51.5074, longitude: -0.1278 }, null]);
});

it.each([
  ['follows the finger between its resting places', 300, 300],
  ['stops at the highest', 50, 114],
  ['resists from the first point below the lowest', 470.0001, 472.5],
  ['has been pulled far enough to refresh', 533, 490],
])('a dragged sheet %s', (_, finger, expected) => {
  expect(applyOverdragResistance(finger, 470, 114)).toBeCloseTo(expected, 1);
});

it.each([
  [300, -800, 114, -400],
  [300, 800, 470, 400],
  [292, 0, 470, 0],
  [300, 4000, 470, 1500],
  [300, -4000, 114, -1500],
])('a sheet released at %i with a speed of %i goes to %i', (position, speed, target, velocity) => {
  expect(planSettling(position, speed, [470, 114])).toEqual({ target, velocity });
});
