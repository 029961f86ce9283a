/** Width and height, in points. */
export const RING_SIZE = 81;

const STROKE = 3.24;
const CENTER = RING_SIZE / 2;
const RADIUS = CENTER - STROKE / 2;
const LENGTH = 2 * Math.PI * RADIUS;
/** The pollen index at which a ring is full. */
const MAX_INDEX = 5;

/** The length of the arc for an index. None at all is still a dot, to show where the ring begins. */
export const arcLength = (index: number): number => Math.max(Math.min(index / MAX_INDEX, 1) * LENGTH, STROKE);

/** A track with an arc on it, which runs clockwise from the top. */
export function ringDocument(index: number, color: string, trackColor: string): string {
  const circle = `cx="${CENTER}" cy="${CENTER}" r="${RADIUS}" stroke-width="${STROKE}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${RING_SIZE}" height="${RING_SIZE}" fill="none">
    <circle ${circle} stroke="${trackColor}"/>
    <circle ${circle} stroke="${color}" stroke-linecap="round" stroke-dasharray="${LENGTH}" stroke-dashoffset="${LENGTH - arcLength(index)}" transform="rotate(-90 ${CENTER} ${CENTER})"/>
  </svg>`;
}
