import { type Coordinates, normalizeCoordinates } from '@/core/location';

export type RadarViewport = {
  center: Coordinates;
  zoom: number;
  /** In layout points; one point is one world pixel at this zoom. */
  width: number;
  height: number;
};

/** In degrees. Across the 180th meridian the left longitude is greater than the right one. */
export type RadarBoundingBox = {
  topLatitude: number;
  bottomLatitude: number;
  leftLongitude: number;
  rightLongitude: number;
};

type RadarTile = {
  z: number;
  x: number;
  y: number;
  /** The offset of the tile from the card's top-left corner. */
  left: number;
  top: number;
  size: number;
};

/** World or card pixels, from the top-left corner. */
type Point = { x: number; y: number };

const TILE_SIZE = 256;
/** The latitude limit of the Web Mercator projection. */
const MAX_LATITUDE = 85.0511287798066;
const MAX_SNAPPED_LATITUDE = 85;

const worldSize = (zoom: number) => TILE_SIZE * 2 ** zoom;
const clamp = (value: number, lowest: number, highest: number) => Math.min(Math.max(value, lowest), highest);
/** Modulo that is never negative, unlike `%`. */
const wrap = (value: number, size: number) => ((value % size) + size) % size;

/** Whole-degree coordinates can be tens of kilometres off, too far to centre a map on. */
export const isCoarseCoordinate = (coordinates: Coordinates | null | undefined): boolean =>
  !coordinates || (Number.isInteger(coordinates.latitude) && Number.isInteger(coordinates.longitude));

export function lngLatToWorldPx({ latitude, longitude }: Coordinates, zoom: number): Point {
  const size = worldSize(zoom);
  const sine = Math.sin((clamp(latitude, -MAX_LATITUDE, MAX_LATITUDE) * Math.PI) / 180);
  return {
    x: ((longitude + 180) / 360) * size,
    y: (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * size,
  };
}

export function worldPxToLngLat({ x, y }: Point, zoom: number): Coordinates {
  const size = worldSize(zoom);
  const northing = Math.PI * (1 - (2 * clamp(y, 0, size)) / size);
  return {
    latitude: (Math.atan(Math.sinh(northing)) * 180) / Math.PI,
    longitude: (wrap(x, size) / size) * 360 - 180,
  };
}

function topLeftOf({ center, zoom, width, height }: RadarViewport): Point {
  const { x, y } = lngLatToWorldPx(center, zoom);
  return { x: x - width / 2, y: y - height / 2 };
}

/** The tiles under a card, column by column. They may lie beyond the edges of the world: see `wrapTile`. */
export function coveringTiles(viewport: RadarViewport): RadarTile[] {
  const { x: left, y: top } = topLeftOf(viewport);
  const tileRange = (start: number, length: number) => {
    const first = Math.floor(start / TILE_SIZE);
    const last = Math.floor((start + length) / TILE_SIZE);
    return Array.from({ length: last - first + 1 }, (_, index) => first + index);
  };
  const rows = tileRange(top, viewport.height);
  return tileRange(left, viewport.width).flatMap((x) =>
    rows.map((y) => ({
      z: viewport.zoom,
      x,
      y,
      left: x * TILE_SIZE - left,
      top: y * TILE_SIZE - top,
      size: TILE_SIZE,
    })),
  );
}

/** Wraps the column around the 180th meridian. Null for a row beyond the poles, which has no tile. */
export function wrapTile(tile: RadarTile): RadarTile | null {
  const count = 2 ** tile.z;
  return tile.y < 0 || tile.y >= count ? null : { ...tile, x: wrap(tile.x, count) };
}

export function viewportToBoundingBox(viewport: RadarViewport): RadarBoundingBox {
  const { x, y } = topLeftOf(viewport);
  const topLeft = worldPxToLngLat({ x, y }, viewport.zoom);
  const bottomRight = worldPxToLngLat({ x: x + viewport.width, y: y + viewport.height }, viewport.zoom);
  return {
    topLatitude: topLeft.latitude,
    bottomLatitude: bottomRight.latitude,
    leftLongitude: topLeft.longitude,
    rightLongitude: bottomRight.longitude,
  };
}

export const buildTileUrlFromTemplate = (template: string, { z, x, y }: Pick<RadarTile, 'z' | 'x' | 'y'>) =>
  template.replace('{z}', String(z)).replace('{x}', String(x)).replace('{y}', String(y));

export function lngLatToCardPx(coordinates: Coordinates, viewport: RadarViewport): Point {
  const { x, y } = lngLatToWorldPx(coordinates, viewport.zoom);
  const origin = topLeftOf(viewport);
  return { x: x - origin.x, y: y - origin.y };
}

/** Rounds to 0.1 degrees, so that nearby positions share a cached map image and radar query. */
export function snapCenterToGrid({ latitude, longitude }: Coordinates): Coordinates {
  const snapped = normalizeCoordinates(latitude, longitude, 1);
  return { ...snapped, latitude: clamp(snapped.latitude, -MAX_SNAPPED_LATITUDE, MAX_SNAPPED_LATITUDE) };
}
