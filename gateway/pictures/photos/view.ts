/** Light as red, green and blue in linear strength: 1 is a white sheet in the shade. */
export type Colour = readonly [number, number, number];

/** Right, up, and away from the camera. */
export type Vector = readonly [number, number, number];

/** A level camera: the horizon is a row of the picture, and upright things stay upright. */
export type View = { width: number; height: number; horizon: number; focal: number };

/** What the painters work on: light for each pixel, and how far away in metres it comes from (0: the sky). */
export type Plate = { view: View; light: Float32Array; distance: Float32Array };

export function directionAt({ width, horizon, focal }: View, x: number, y: number): Vector {
  const right = (x - width / 2) / focal;
  const up = (horizon - y) / focal;
  const length = Math.hypot(right, up, 1);
  return [right / length, up / length, 1 / length];
}

/** Visits the pixels of a round spot, with the distance of each from its middle. */
export function visitSpot(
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

export const blend = (from: Colour, to: Colour, share: number): Colour => [
  from[0] + (to[0] - from[0]) * share,
  from[1] + (to[1] - from[1]) * share,
  from[2] + (to[2] - from[2]) * share,
];

export const scale = (colour: Colour, by: number): Colour => [colour[0] * by, colour[1] * by, colour[2] * by];

export const brightness = (colour: Colour): number => colour[0] * 0.25 + colour[1] * 0.65 + colour[2] * 0.1;
