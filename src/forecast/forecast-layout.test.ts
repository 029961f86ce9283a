import { listPages } from '@/pager/forecast-pages';
import {
  getForecastLayout,
  getImageHeights,
  getPageCentroidCoordinates,
  getSheetSnapPoint,
  getSheetTops,
} from './forecast-layout';
import { GESTURE_SOURCE, type SheetInternals } from './weather-sheet/sheet-internals';
import { applyOverdragResistance, snapToNearestDetent } from './weather-sheet/sheet-motion';

it.each([
  [390, 844, 'oneColumn', 520, 292.5],
  [767, 767, 'oneColumn', 1022.67, 575.25],
  [740, 360, 'oneColumn', 252, 198],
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
  expect(tops).toEqual({ snapTop0: 750, snapTop1: 400, snapTop2: 74 });
  expect(getSheetSnapPoint(600, tops.snapTop0)).toBe(1);
});

it('finds the centroid of saved places that have one', () => {
  const known = {
    woeid: 1,
    name: '',
    contextLabel: '',
    centroidLatitude: 51.507351,
    centroidLongitude: -0.127758,
  };
  const places = [known, { ...known, woeid: 2, centroidLongitude: undefined }];
  const centroids = listPages(true, [1, 2]).map((page) => getPageCentroidCoordinates(page, places));
  expect(centroids).toEqual([null, { latitude: 51.5074, longitude: -0.1278 }, null]);
});

it.each([
  ['follows the finger between its detents', 300, 300],
  ['stops at the highest', 50, 114],
  ['resists from the first point below the lowest', 470.0001, 472.5],
  ['reaches the refresh threshold after 63 points', 533, 490],
])('a dragged sheet %s', (_, finger, expected) => {
  expect(applyOverdragResistance(finger, 470, 114)).toBeCloseTo(expected, 1);
});

it.each([
  [300, -800, 114, -400],
  [300, 800, 470, 400],
  [292, 0, 470, 0],
  [300, 4000, 470, 1500],
  [300, -4000, 114, -1500],
])('a sheet released at %i with velocity %i snaps to %i', (position, speed, target, velocity) => {
  const animateToPosition = vi.fn<SheetInternals['animateToPosition']>();
  const internals = { animatedPosition: { get: () => position }, animateToPosition };
  snapToNearestDetent(internals as unknown as SheetInternals, [470, 114], speed);
  expect(animateToPosition).toHaveBeenCalledExactlyOnceWith(target, GESTURE_SOURCE, velocity);
});
