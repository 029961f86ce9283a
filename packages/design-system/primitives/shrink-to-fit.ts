/**
 * Leaves a margin for rounding: at another size, letters can be up to 3 % wider than expected, and an overflow of any
 * fraction of a pixel shows the ellipsis.
 */
const SLACK = 0.96;

/**
 * The browser's `adjustsFontSizeToFit`, for a single line. Sets `zoom`, which leaves the font size that React manages
 * alone and scales the letter spacing too.
 */
export function shrinkToFit(element: HTMLElement, minimumScale = 0) {
  const { style } = element;
  const { minWidth } = style;
  style.zoom = '';
  const available = element.getBoundingClientRect().width;
  style.minWidth = 'max-content';
  const needed = element.getBoundingClientRect().width;
  style.minWidth = minWidth;
  if (needed > available) style.zoom = String(Math.max(minimumScale, (SLACK * available) / needed));
}
