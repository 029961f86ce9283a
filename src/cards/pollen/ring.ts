/** Width and height, in points. */
export const RING_SIZE = 81;

const STROKE = 3.24;
const CENTER = RING_SIZE / 2;
const RADIUS = CENTER - STROKE / 2;
const CIRCUMFERENCE = 2 * Math.PI * RADIUS;
/** The pollen index at which a ring is full. */
const MAX_INDEX = 5;

/** An index of 0 still shows a dot at the top of the ring. */
export const arcLength = (index: number): number =>
  Math.max(Math.min(index / MAX_INDEX, 1) * CIRCUMFERENCE, STROKE);

/** The SVG of the track and its arc, which runs clockwise from the top. */
export function ringDocument(index: number, color: string, trackColor: string): string {
  const circle = `cx="${CENTER}" cy="${CENTER}" r="${RADIUS}" stroke-width="${STROKE}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${RING_SIZE}" height="${RING_SIZE}" fill="none">
    <circle ${circle} stroke="${trackColor}"/>
    <circle ${circle} stroke="${color}" stroke-linecap="round" stroke-dasharray="${CIRCUMFERENCE}" stroke-dashoffset="${CIRCUMFERENCE - arcLength(index)}" transform="rotate(-90 ${CENTER} ${CENTER})"/>
  </svg>`;
}
