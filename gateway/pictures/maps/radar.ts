import sharp from 'sharp';
import { clamp, makeNoise, smoothstep } from '../../model/noise.ts';
import { precipitationAt } from '../../model/precipitation-field.ts';
import { weatherOf } from '../../model/weather.ts';
import { latitudeAt, longitudeAt, TILE, type Tile } from './mercator.ts';

type Rgb = readonly [number, number, number];

/** How hard it falls where each of a scale's colours begins. */
const levels = [0, 0.21, 0.47, 0.72] as const;
/** Half the width of the line in which colours meet. */
const EDGE = 0.012;
const SHADES = 1024;
/** From where on rain shows, and from where on it covers the map. */
const FAINT = 0.01;
const SOLID = 0.055;

/** All shades from light to heavy, one after the other. */
function scaleOf(...colours: readonly [Rgb, Rgb, Rgb, Rgb]): Uint8Array {
  const shades = new Uint8Array(SHADES * 3);
  for (let i = 0; i < shades.length; i++) {
    const strength = Math.floor(i / 3) / (SHADES - 1);
    shades[i] = colours.reduce(
      (from, colour, level) =>
        from + (colour[i % 3]! - from) * smoothstep(levels[level]! - EDGE, levels[level]! + EDGE, strength),
      colours[0][i % 3]!,
    );
  }
  return shades;
}

/** The colours of the map's legend. */
const rain = scaleOf([172, 222, 122], [255, 232, 86], [255, 137, 21], [211, 13, 46]);
const mixture = scaleOf([201, 193, 255], [149, 126, 252], [125, 46, 255], [79, 20, 176]);
const snow = scaleOf([162, 217, 255], [14, 165, 233], [8, 145, 178], [0, 39, 126]);

/** A grid of values over a tile and one step beyond it. Its lines run on through all tiles, so that these meet without a seam. */
type Grid = { step: number; side: number; values: Float32Array };

function gridOver(
  { z, x, y }: Tile,
  step: number,
  valueAt: (latitude: number, longitude: number) => number,
): Grid {
  const side = TILE / step + 3;
  const longitudes = Array.from({ length: side }, (_, i) => longitudeAt(x * TILE + (i - 1) * step, z));
  const values = new Float32Array(side * side);
  for (let row = 0; row < side; row++) {
    const latitude = latitudeAt(y * TILE + (row - 1) * step, z);
    for (let column = 0; column < side; column++) {
      values[row * side + column] = valueAt(latitude, longitudes[column]!);
    }
  }
  return { step, side, values };
}

/** A curve through the two middle values that keeps the direction it came with. */
const curve = (a: number, b: number, c: number, d: number, t: number): number =>
  b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

function readGrid({ step, side, values }: Grid, x: number, y: number): number {
  const column = Math.floor(x / step);
  const row = Math.floor(y / step);
  const u = x / step - column;
  const at = row * side + column;
  const along = (from: number) =>
    curve(values[from]!, values[from + 1]!, values[from + 2]!, values[from + 3]!, u);
  return curve(along(at), along(at + side), along(at + side * 2), along(at + side * 3), y / step - row);
}

const noise = makeNoise(31_007);
/** The noise repeats after so many units: a whole number of times around the earth, so that it has no seam there. */
const PER_DEGREE = 256 / 360;

/** From further away the frays would be specks. */
const FRAYED_FROM_ZOOM = 6;

/** Frays the edges of showers, which the weather's model leaves smooth. Where it is dry it stays so. */
function raggedness(latitude: number, longitude: number, zoom: number, epochSeconds: number): number {
  if (zoom < FRAYED_FROM_ZOOM) return 1;
  const time = epochSeconds / 3600;
  const at = (size: number) => noise(longitude * PER_DEGREE * size, latitude * PER_DEGREE * size, time);
  return 1 + 0.55 * at(4) + 0.4 * at(9);
}

/** Showers are some ten kilometres wide: closer reading would only cost time. */
const stepAt = (zoom: number): number => clamp(2 ** (zoom - 5), 2, 64);

const encode = (pixels: Uint8Array): Promise<Buffer> =>
  sharp(pixels, { raw: { width: TILE, height: TILE, channels: 4 } })
    .png({ compressionLevel: 5 })
    .toBuffer();

let dryTile: Promise<Buffer> | undefined;

export function drawRadar(tile: Tile, epochSeconds: number): Promise<Buffer> {
  const falling = gridOver(
    tile,
    stepAt(tile.z),
    (latitude, longitude) =>
      precipitationAt(latitude, longitude, epochSeconds) *
      raggedness(latitude, longitude, tile.z, epochSeconds),
  );
  if (falling.values.every((value) => value === 0))
    return (dryTile ??= encode(new Uint8Array(TILE * TILE * 4)));

  const warmth = gridOver(
    tile,
    64,
    (latitude, longitude) => weatherOf(latitude, longitude).at(epochSeconds).temperature,
  );
  const pixels = new Uint8Array(TILE * TILE * 4);
  for (let y = 0, at = 0; y < TILE; y++) {
    for (let x = 0; x < TILE; x++, at += 4) {
      const strength = readGrid(falling, x + 0.5, y + 0.5);
      if (strength <= FAINT) continue;
      const temperature = readGrid(warmth, x + 0.5, y + 0.5);
      const melting = smoothstep(0.2, 0.8, temperature);
      const melted = smoothstep(2.2, 2.8, temperature);
      const shade = Math.round(clamp(strength) * (SHADES - 1)) * 3;
      for (let k = 0; k < 3; k++) {
        const cold = snow[shade + k]! + (mixture[shade + k]! - snow[shade + k]!) * melting;
        pixels[at + k] = cold + (rain[shade + k]! - cold) * melted;
      }
      pixels[at + 3] = 255 * smoothstep(FAINT, SOLID, strength);
    }
  }
  return encode(pixels);
}

/** A loop requests its frames repeatedly. The oldest tiles are evicted first. */
const MAX_CACHED_TILES = 1500;
const keptTiles = new Map<string, Promise<Buffer>>();

export function radarTile(tile: Tile, epochSeconds: number): Promise<Buffer> {
  const name = `${epochSeconds}/${tile.z}/${tile.x}/${tile.y}`;
  const kept = keptTiles.get(name);
  if (kept) return kept;
  const drawn = drawRadar(tile, epochSeconds);
  keptTiles.set(name, drawn);
  if (keptTiles.size > MAX_CACHED_TILES) keptTiles.delete(keptTiles.keys().next().value!);
  return drawn;
}
