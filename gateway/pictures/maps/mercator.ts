/** Web Mercator: the world is 256 pixels square at zoom 0, and doubles with each level. */
export const TILE_SIZE = 256;

const DEGREES = 180 / Math.PI;

export const worldSize = (zoom: number): number => TILE_SIZE * 2 ** zoom;

export const longitudeAt = (x: number, zoom: number): number => (x / worldSize(zoom)) * 360 - 180;

export const latitudeAt = (y: number, zoom: number): number =>
  Math.atan(Math.sinh(Math.PI * (1 - (2 * y) / worldSize(zoom)))) * DEGREES;

export const xOf = (longitude: number, zoom: number): number => ((longitude + 180) / 360) * worldSize(zoom);

/** Web Mercator ends at about 85 degrees of latitude. */
export function yOf(latitude: number, zoom: number): number {
  const sine = Math.sin(Math.min(85.0511287798066, Math.max(-85.0511287798066, latitude)) / DEGREES);
  return (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * worldSize(zoom);
}

export type Tile = { z: number; x: number; y: number };

export const MAX_ZOOM = 22;

export const isOnMap = ({ z, x, y }: Tile): boolean => z <= MAX_ZOOM && x < 2 ** z && y < 2 ** z;
