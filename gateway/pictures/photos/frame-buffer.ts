/** Linear RGB, where 1 is a white surface in the shade. */
export type Colour = readonly [number, number, number];

/** Right, up, and away from the camera. */
export type Vector = readonly [number, number, number];

/** A camera without pitch: the horizon is a pixel row, and verticals stay vertical. All values are in pixels. */
export type View = { width: number; height: number; horizon: number; focal: number };

/** Linear RGB for each pixel, and its depth in metres (0 for the sky). */
export type FrameBuffer = { view: View; light: Float32Array; distance: Float32Array };

/** An empty buffer whose horizon lies at this fraction of its height. */
export const createFrameBuffer = (width: number, height: number, horizon: number): FrameBuffer => ({
  view: { width, height, horizon: Math.round(height * horizon), focal: height * 0.8 },
  light: new Float32Array(width * height * 3),
  distance: new Float32Array(width * height),
});

export function directionAt({ width, horizon, focal }: View, x: number, y: number): Vector {
  const right = (x - width / 2) / focal;
  const up = (horizon - y) / focal;
  const length = Math.hypot(right, up, 1);
  return [right / length, up / length, 1 / length];
}

/** Visits the bounding square of a circle, with each pixel's distance from the centre. */
export function forEachPixelInRadius(
  { width, height }: View,
  x: number,
  y: number,
  radius: number,
  visit: (pixel: number, distance: number) => void,
): void {
  const lastRow = Math.min(height - 1, Math.floor(y + radius));
  const lastColumn = Math.min(width - 1, Math.floor(x + radius));
  for (let row = Math.max(0, Math.floor(y - radius)); row <= lastRow; row++) {
    for (let column = Math.max(0, Math.floor(x - radius)); column <= lastColumn; column++) {
      visit(row * width + column, Math.hypot(column - x, row - y));
    }
  }
}

export const blend = (from: Colour, to: Colour, t: number): Colour => [
  from[0] + (to[0] - from[0]) * t,
  from[1] + (to[1] - from[1]) * t,
  from[2] + (to[2] - from[2]) * t,
];

export const scale = (colour: Colour, by: number): Colour => [colour[0] * by, colour[1] * by, colour[2] * by];

export const brightness = (colour: Colour): number => colour[0] * 0.25 + colour[1] * 0.65 + colour[2] * 0.1;
