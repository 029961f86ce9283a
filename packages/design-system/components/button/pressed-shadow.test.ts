/*
 * Covers both ends of the fade, where the text comes back empty or unchanged, and its midpoint.
 */
import { interpolateShadowAlpha } from './pressed-shadow';

/**
 * One colour has spaces and one has none; halving 0.1 gives 0.050.
 */
const shadow = 'inset 0px 1px 2px 0px rgba(31, 31, 31, 0.1), inset 0px 1px 4px 0px rgba(0,0,0,0.25)';

it.each([
  ['nothing before the press', shadow, 0, ''],
  ['the whole shadow at the end', shadow, 1, shadow],
  [
    'scaled alphas in between',
    shadow,
    0.5,
    'inset 0px 1px 2px 0px rgba(31, 31, 31, 0.050), inset 0px 1px 4px 0px rgba(0, 0, 0, 0.125)',
  ],
  ['nothing without a shadow', undefined, 0.5, ''],
])('shows %s', (_, text, alpha, shown) => {
  expect(interpolateShadowAlpha(text, alpha)).toBe(shown);
});
