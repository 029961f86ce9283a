const clamp = (value: number, low: number, high: number) => Math.max(low, Math.min(value, high));

/** The smallest touch target that WCAG 2.2 allows, in points. */
const DOT_WIDTH = 24;
const NARROWEST_DOT_WIDTH = 17;

/** The width of each dot's target and how many dots fit. They move closer together before any is left out. */
export function fitDots(count: number, room: number) {
  const dotWidth = clamp(Math.floor(room / Math.max(count, 1)), NARROWEST_DOT_WIDTH, DOT_WIDTH);
  return { dotWidth, capacity: clamp(Math.floor(room / dotWidth), 1, count) };
}

/** The range of dots to render, centred on the current page when not all fit. */
export function visibleDots(count: number, current: number, capacity: number) {
  const length = clamp(capacity, 1, count);
  const first = clamp(current - Math.floor(length / 2), 0, count - length);
  return { first, end: first + length };
}

/** The page selected by a scrub: one page per dot width dragged. */
export const scrubbedPage = (count: number, startPage: number, distance: number, dotWidth: number) =>
  clamp(startPage + Math.round(distance / dotWidth), 0, count - 1);
