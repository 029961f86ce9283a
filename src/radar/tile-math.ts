import { type Coordinates, normalizeCoordinates } from '@/core/location';

export type RadarViewport = {
  center: Coordinates;
  zoom: number;
  /** The size in points. Each is one pixel of the world at this zoom. */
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
  /** Where the tile lies on the card. */
  left: number;
  top: number;
  size: number;
};

/** On the map of the whole world, or on a card: to the right and down, in pixels. */
type Point = { x: number; y: number };

const TILE_SIZE = 256;
/** Where the square map of the world ends. */
const MAX_LATITUDE = 85.0511287798066;
const MAX_SNAPPED_LATITUDE = 85;

const worldSize = (zoom: number) => TILE_SIZE * 2 ** zoom;
const clamp = (value: number, lowest: number, highest: number) => Math.min(Math.max(value, lowest), highest);
/** The remainder as it is on a circle: never negative. */
const wrap = (value: number, size: number) => ((value % size) + size) % size;

/** Whole degrees are rather the region that a place lies in than the place itself. */
export const isCoarseCoordinate = (place: Coordinates | null | undefined): boolean =>
  !place || (Number.isInteger(place.latitude) && Number.isInteger(place.longitude));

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
  const numbersBetween = (start: number, length: number) => {
    const first = Math.floor(start / TILE_SIZE);
    const last = Math.floor((start + length) / TILE_SIZE);
    return Array.from({ length: last - first + 1 }, (_, index) => first + index);
  };
  const rows = numbersBetween(top, viewport.height);
  return numbersBetween(left, viewport.width).flatMap((x) =>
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

/**
 * The tile that really lies there: the world goes on beyond the 180th meridian, but not beyond the poles, where
 * there is none.
 */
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

export function lngLatToCardPx(place: Coordinates, viewport: RadarViewport): Point {
  const { x, y } = lngLatToWorldPx(place, viewport.zoom);
  const origin = topLeftOf(viewport);
  return { x: x - origin.x, y: y - origin.y };
}

/** To a tenth of a degree, so that neighbouring positions share their pictures. */
export function snapCenterToGrid({ latitude, longitude }: Coordinates): Coordinates {
  const snapped = normalizeCoordinates(latitude, longitude, 1);
  return { ...snapped, latitude: clamp(snapped.latitude, -MAX_SNAPPED_LATITUDE, MAX_SNAPPED_LATITUDE) };
}
