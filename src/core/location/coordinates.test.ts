/*
 * Pins down rounding and place comparison at their edges, for both axes.
 */
import { isSameLocation, normalizeCoordinates } from './coordinates';

// In the last case `Math.round(-0.5)` gives -0, which `toBe` tells apart from 0.
it.each([
  [51.507351, 4, 51.5074],
  [51.50735, 1, 51.5],
  [-0.12776, 1, -0.1],
  [0.00005, 4, 0.0001],
  [-0.00005, 4, 0],
])('rounds %d to %d decimals', (degrees, places, expected) => {
  expect(normalizeCoordinates(degrees, 0, places).latitude).toBe(expected);
  expect(normalizeCoordinates(0, degrees, places).longitude).toBe(expected);
});

// The last pair differs by sign alone: "0.000" against "-0.000".
it.each([
  [51.50741, 51.50749, true],
  [51.5074, 51.5076, false],
  [0.0001, -0.0001, false],
])('tells whether %d and %d are the same place', (a, b, expected) => {
  expect(isSameLocation({ latitude: a, longitude: 1 }, { latitude: b, longitude: 1 })).toBe(expected);
  expect(isSameLocation({ latitude: 1, longitude: a }, { latitude: 1, longitude: b })).toBe(expected);
});
