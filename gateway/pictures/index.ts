/*
 * Turns a request path into a finished response: photos, radar and basemap tiles, map styles, road
 * data and static maps. handlePicture tries the routes in order, and the first pattern that
 * matches decides the outcome. Its capture groups go to the handler, which checks the numeric
 * ranges, calls a renderer and wraps the result with a content type and a cache lifetime.
 * Undefined means that no pattern matched; a 400 means that one did, but its values were out of
 * range.
 */
import type { SkyKey } from '../model/condition.ts';
import type { Centre, Size } from './maps/map.ts';
import { isOnMap, type Tile } from './maps/mercator.ts';
import type { Scheme } from './maps/palettes.ts';
import type { TimeOfDay } from './photos/atmosphere.ts';

type Picture = { status: number; type: string; body: Buffer | string; maxAgeSeconds: number };

const HOUR = 3600;
const MONTH = 30 * 24 * HOUR;

const picture = (type: string, body: Buffer | string, maxAgeSeconds = MONTH): Picture => ({
  status: 200,
  type,
  body,
  maxAgeSeconds,
});
const badRequest = (body: string): Picture => ({ status: 400, type: 'text/plain', body, maxAgeSeconds: 0 });

const tileOf = (z: string, x: string, y: string): Tile => ({ z: Number(z), x: Number(x), y: Number(y) });
/**
 * One shared object answers all tiles that are off the map, so a caller must not modify it.
 */
const noTile = badRequest('The map has no such tile.');

/**
 * Both static map routes end here. The centre arrives as a function because a bounding box can
 * only be turned into a zoom once the image size is known.
 */
async function renderStaticMap(
  style: string,
  centreOn: (size: Size) => Centre,
  size: Size,
): Promise<Picture> {
  const { staticMap } = await import('./maps/map.ts');
  // Runs before the size check. A width of 0 merely yields an unusable zoom here, since the next
  // check returns first.
  const centre = centreOn(size);
  if (size.width < 1 || size.height < 1 || Math.max(size.width, size.height) > 2048) {
    return badRequest('A map has from 1 to 2048 points on each side.');
  }
  // The negated form also catches NaN, for which each comparison is false. A box whose south lies
  // above its north gets the logarithm of a negative number as its zoom, and so ends here.
  if (!(
    Math.abs(centre.longitude) <= 180 &&
    Math.abs(centre.latitude) <= 90 &&
    centre.zoom >= 0 &&
    centre.zoom <= 22
  )) {
    return badRequest('The coordinates or the zoom are out of range.');
  }
  // A style name is never rejected: one that contains "light" gets the light scheme, and the rest
  // get the dark one.
  return picture('image/png', await staticMap(centre, size, style.includes('light') ? 'light' : 'dark'));
}

async function plainPhoto(width: number, height: number): Promise<Picture> {
  const { default: sharp } = await import('sharp');
  const image = sharp({ create: { width, height, channels: 3, background: '#3d5670' } });
  return picture('image/jpeg', await image.jpeg().toBuffer());
}

type Route = { pattern: RegExp; handle: (groups: string[], request: PictureRequest) => Promise<Picture> };

/**
 * One to three digits with an optional sign and decimals, but no exponent, so Number always gives
 * a finite result. Each use adds one capture group, which shifts the positions that a handler
 * destructures.
 */
const number = String.raw`(-?\d{1,3}(?:\.\d{1,15})?)`;
const staticSize = String.raw`(\d{1,4})x(\d{1,4})(@2x)?`;
const sizeOf = (width: string, height: string, retina: string | undefined): Size => ({
  width: Number(width),
  height: Number(height),
  density: retina ? 2 : 1,
});

/** Only values that match a pattern reach a renderer or a file name. Renderers load on first use. */
const routes: readonly Route[] = [
  {
    pattern:
      /^\/photos\/(\d{1,10})\/(\d{1,2})\/(night|dawn|day|dusk)-(clear|partly|cloudy|rain|snow|fog|storm)\/(\d{1,4})x(\d{1,4})\.jpg$/,
    // The order of the names must follow the order of the capture groups; the last two, width and
    // height, are gathered in sides.
    handle: async ([woeid, variant, time, sky, ...sides], { plainPhotos }) => {
      const [width, height] = sides.map(Number) as [number, number];
      if (Math.min(width, height) < 16 || Math.max(width, height) > 4096) {
        return badRequest('A photo has from 16 to 4096 pixels on each side.');
      }
      // Returns before the import, so plain photos never load the painting code.
      if (plainPhotos) return plainPhoto(width, height);
      const { photo } = await import('./photos/photo.ts');
      const light = { time: time as TimeOfDay, sky: sky as SkyKey };
      const body = await photo({ woeid: Number(woeid), variant: Number(variant), ...light, width, height });
      return picture('image/jpeg', body);
    },
  },
  {
    pattern: /^\/radar\/(\d{1,11})\/(\d{1,2})\/(\d{1,7})\/(\d{1,7})\.png$/,
    handle: async ([time, z, x, y]) => {
      const tile = tileOf(z!, x!, y!);
      // Negative values need no check, because the pattern admits digits only.
      if (!isOnMap(tile)) return noTile;
      const { radarTile } = await import('./maps/radar.ts');
      // Kept for an hour, not the default 30 days.
      return picture('image/png', await radarTile(tile, Number(time)), HOUR);
    },
  },
  {
    pattern: /^\/basemap\/(dark|light)\/(\d{1,2})\/(\d{1,7})\/(\d{1,7})\.png$/,
    handle: async ([scheme, z, x, y]) => {
      const tile = tileOf(z!, x!, y!);
      if (!isOnMap(tile)) return noTile;
      const { basemapTile } = await import('./maps/map.ts');
      return picture('image/png', await basemapTile(tile, scheme as Scheme));
    },
  },
  {
    pattern: /^\/map\/style-(dark|light)\.json$/,
    handle: async ([scheme], { origin = '' }) => {
      const { mapStyle } = await import('./maps/style.ts');
      return picture('application/json', JSON.stringify(mapStyle(scheme as Scheme, origin)), HOUR);
    },
  },
  {
    pattern: /^\/map\/roads\.json$/,
    handle: async () => {
      const { roadsData } = await import('./maps/map.ts');
      return picture('application/json', await roadsData());
    },
  },
  {
    pattern: new RegExp(
      String.raw`^/styles/v1/[\w-]+/([\w-]+)/static/${number},${number},${number}(?:,${number}){0,2}/${staticSize}$`,
    ),
    // The hole skips the optional group for up to two further numbers. A repeated group still
    // takes up one position and holds its last match, so width comes right after it.
    handle: async ([style, longitude, latitude, zoom, , width, height, retina]) => {
      const centre = { longitude: Number(longitude), latitude: Number(latitude), zoom: Number(zoom) };
      return renderStaticMap(style!, () => centre, sizeOf(width!, height!, retina));
    },
  },
  {
    pattern: new RegExp(
      String.raw`^/styles/v1/[\w-]+/([\w-]+)/static/\[${number},${number},${number},${number}\]/${staticSize}$`,
    ),
    handle: async ([style, west, south, east, north, width, height, retina]) => {
      const { centreOf } = await import('./maps/map.ts');
      const box = [west, south, east, north].map(Number) as [number, number, number, number];
      return renderStaticMap(style!, (size) => centreOf(...box, size), sizeOf(width!, height!, retina));
    },
  },
];

type PictureRequest = {
  path: string;
  /** The origin at which the client reaches this service: a map style needs absolute URLs. */
  origin?: string;
  plainPhotos?: boolean | undefined;
};

/** Renders the photo or map at a path. Undefined for any other path. */
export async function handlePicture(request: PictureRequest): Promise<Picture | undefined> {
  // The patterns are anchored at both ends, so a path must come without its query string. A
  // failing renderer rejects the returned promise; no later route is tried.
  for (const { pattern, handle } of routes) {
    const match = pattern.exec(request.path);
    if (match) return handle(match.slice(1), request);
  }
  return undefined;
}
