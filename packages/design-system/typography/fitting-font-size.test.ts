/*
 * Checks that short and empty texts keep their size while wider ones shrink.
 */
import { fittingFontSize } from './fitting-font-size';

it('shrinks a text only when it does not fit', () => {
  expect(fittingFontSize('9 PM', 12, 52)).toBe(12);
  expect(fittingFontSize('Sunrise', 18, 52)).toBeLessThan(18);
  expect(fittingFontSize('', 12, 52)).toBe(12);
});
