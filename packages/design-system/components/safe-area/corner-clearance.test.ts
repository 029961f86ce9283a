/*
 * Checks the clearance at both extremes and in between.
 */
import { cornerClearance } from './corner-clearance';

// Last row: the gap is 20, so 50 - √(50² - 30²) = 50 - 40 = 10.
it.each([
  ['square corners', [0, 400, 400], 0],
  ['an element between the corners', [40, 400, 320], 0],
  ['an element as wide as the window', [40, 400, 400], 40],
  ['an element wider than the window', [40, 400, 500], 40],
  ['an element that reaches into the corners', [50, 400, 360], 10],
] as const)('keeps %s clear', (_, [radius, width, element], clearance) => {
  expect(cornerClearance(radius, width, element)).toBeCloseTo(clearance);
});
