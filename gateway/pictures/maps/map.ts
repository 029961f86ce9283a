/*
 * Produces basemap tiles, static maps and road data through a shared worker pool, with the disk
 * cache in front. Each function derives a file name from its inputs and passes a callback that
 * posts a MapTask, so the worker runs only when the cache has no such file. centreOf only
 * computes, and turns a bounding box into the centre that staticMap takes.
 */
import { cached } from '../disk-cache.ts';
import { createWorkerPool } from '../worker-pool.ts';
import { latitudeAt, longitudeAt, TILE_SIZE, xOf, yOf, type Tile } from './mercator.ts';
import type { Viewport } from './outlines.ts';
import type { Scheme } from './palettes.ts';

export type MapTask =
  | { kind: 'image'; viewport: Viewport; scheme: Scheme; density: 1 | 2; hasRoadsAndLabels: boolean }
  | { kind: 'roads' };

const render = createWorkerPool<MapTask>(new URL('worker.ts', import.meta.url), 1);

export const basemapTile = ({ z, x, y }: Tile, scheme: Scheme): Promise<Buffer> =>
  cached('maps', `${scheme}/${z}-${x}-${y}.png`, () => {
    // Tile numbers become pixels at that zoom: column 68 starts at 68 * 256 = 17408.
    const viewport = {
      left: x * TILE_SIZE,
      top: y * TILE_SIZE,
      width: TILE_SIZE,
      height: TILE_SIZE,
      zoom: z,
    };
    return render({ kind: 'image', viewport, scheme, density: 2, hasRoadsAndLabels: false });
  });

export const roadsData = (): Promise<Buffer> => cached('maps', 'roads.json', () => render({ kind: 'roads' }));

export type Centre = { longitude: number; latitude: number; zoom: number };
export type Size = { width: number; height: number; density: 1 | 2 };

export function staticMap(centre: Centre, { width, height, density }: Size, scheme: Scheme): Promise<Buffer> {
  const { longitude, latitude, zoom } = centre;
  // Holds each input that affects the image. A new parameter must be added here too, or different
  // maps would share one file.
  const name = `${scheme}/${longitude}_${latitude}_${zoom}-${width}x${height}@${density}x.png`;
  return cached('maps', name, () => {
    const left = xOf(longitude, zoom) - width / 2;
    const top = yOf(latitude, zoom) - height / 2;
    const viewport = { left, top, width, height, zoom };
    return render({ kind: 'image', viewport, scheme, density, hasRoadsAndLabels: true });
  });
}

/** The centre of a bounding box, and the highest zoom that fits it. The box may cross the 180th meridian. */
export function centreOf(
  west: number,
  south: number,
  east: number,
  north: number,
  { width, height }: Size,
): Centre {
  // Measures the box in pixels at zoom 0, where the world is 256 wide. From 170 to -170 degrees,
  // east becomes 190 and the width 14.2, so 512 pixels fit it 36 times: log2(36) is about 5.17.
  // The smaller of the two ratios sets the zoom.
  const left = xOf(west, 0);
  const right = xOf(east < west ? east + 360 : east, 0);
  const top = yOf(north, 0);
  const bottom = yOf(south, 0);
  return {
    longitude: longitudeAt((left + right) / 2, 0),
    latitude: latitudeAt((top + bottom) / 2, 0),
    zoom: Math.log2(Math.min(width / (right - left), height / (bottom - top))),
  };
}
