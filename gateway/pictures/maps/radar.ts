import sharp from 'sharp';
import { createLruCache } from '../../lru-cache.ts';
import { clamp, smoothstep } from '../../model/math.ts';
import { makeNoise } from '../../model/noise.ts';
import { precipitationAt } from '../../model/precipitation-field.ts';
import { weatherOf } from '../../model/weather.ts';
import { latitudeAt, longitudeAt, TILE_SIZE, type Tile } from './mercator.ts';

type Rgb = readonly [number, number, number];

/** The intensity at which each colour of a ramp begins. */
const thresholds = [0, 0.21, 0.47, 0.72] as const;
/** Half the range of intensity over which two colours blend. */
const BLEND_WIDTH = 0.012;
const RAMP_SIZE = 1024;
/** The intensities between which a pixel fades from transparent to opaque. */
const MIN_VISIBLE = 0.01;
const MIN_OPAQUE = 0.045;

/** An RGB lookup table from light to heavy. */
function colourRamp(...colours: readonly [Rgb, Rgb, Rgb, Rgb]): Uint8Array {
  const ramp = new Uint8Array(RAMP_SIZE * 3);
  for (let i = 0; i < ramp.length; i++) {
    const intensity = Math.floor(i / 3) / (RAMP_SIZE - 1);
    ramp[i] = colours.reduce(
      (from, colour, level) =>
        from +
        (colour[i % 3]! - from) *
          smoothstep(thresholds[level]! - BLEND_WIDTH, thresholds[level]! + BLEND_WIDTH, intensity),
      colours[0][i % 3]!,
    );
  }
  return ramp;
}

/** The colours of the map's legend. */
const rain = colourRamp([172, 222, 122], [255, 232, 86], [255, 137, 21], [211, 13, 46]);
const sleet = colourRamp([201, 193, 255], [149, 126, 252], [125, 46, 255], [79, 20, 176]);
const snow = colourRamp([162, 217, 255], [14, 165, 233], [8, 145, 178], [0, 39, 126]);

/** Samples over a tile and one step beyond it. The grid is aligned across tiles, so that they join without a seam. */
type Grid = { step: number; side: number; values: Float32Array };

function sampleGrid(
  { z, x, y }: Tile,
  step: number,
  valueAt: (latitude: number, longitude: number) => number,
): Grid {
  const side = TILE_SIZE / step + 3;
  const longitudes = Array.from({ length: side }, (_, i) => longitudeAt(x * TILE_SIZE + (i - 1) * step, z));
  const values = new Float32Array(side * side);
  for (let row = 0; row < side; row++) {
    const latitude = latitudeAt(y * TILE_SIZE + (row - 1) * step, z);
    for (let column = 0; column < side; column++) {
      values[row * side + column] = valueAt(latitude, longitudes[column]!);
    }
  }
  return { step, side, values };
}

/** Cubic interpolation between `b` and `c`. */
const catmullRom = (a: number, b: number, c: number, d: number, t: number): number =>
  b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

function interpolate({ step, side, values }: Grid, x: number, y: number): number {
  const column = Math.floor(x / step);
  const row = Math.floor(y / step);
  const u = x / step - column;
  const at = row * side + column;
  const along = (from: number) =>
    catmullRom(values[from]!, values[from + 1]!, values[from + 2]!, values[from + 3]!, u);
  return catmullRom(along(at), along(at + side), along(at + side * 2), along(at + side * 3), y / step - row);
}

const noise = makeNoise(31_007);
/** The noise has a period of 256, so whole multiples of this wrap around the earth without a seam. */
const PER_DEGREE = 256 / 360;

/** At lower zooms the detail would alias into specks. */
const MIN_DETAIL_ZOOM = 6;

/** Roughens the edges of showers, which the model leaves smooth. Dry areas stay dry. */
function addDetail(
  intensity: number,
  latitude: number,
  longitude: number,
  zoom: number,
  epochSeconds: number,
) {
  if (zoom < MIN_DETAIL_ZOOM || intensity === 0) return intensity;
  const time = epochSeconds / 3600;
  const at = (size: number) => noise(longitude * PER_DEGREE * size, latitude * PER_DEGREE * size, time);
  const detail = 0.55 * at(4) + 0.4 * at(9);
  return Math.max(0, intensity * (1 + detail) + 0.2 * Math.min(0, detail));
}

/** The grid step in pixels. Showers are about ten kilometres wide, so a finer grid adds nothing. */
const gridStepAt = (zoom: number): number => clamp(2 ** (zoom - 5), 2, 64);

const encode = (pixels: Uint8Array): Promise<Buffer> =>
  sharp(pixels, { raw: { width: TILE_SIZE, height: TILE_SIZE, channels: 4 } })
    .png({ compressionLevel: 5 })
    .toBuffer();

let dryTile: Promise<Buffer> | undefined;

export function renderRadarTile(tile: Tile, epochSeconds: number): Promise<Buffer> {
  const precipitation = sampleGrid(tile, gridStepAt(tile.z), (latitude, longitude) =>
    addDetail(precipitationAt(latitude, longitude, epochSeconds), latitude, longitude, tile.z, epochSeconds),
  );
  if (precipitation.values.every((value) => value === 0))
    return (dryTile ??= encode(new Uint8Array(TILE_SIZE * TILE_SIZE * 4)));

  const temperatures = sampleGrid(
    tile,
    64,
    (latitude, longitude) => weatherOf(latitude, longitude).at(epochSeconds).temperature,
  );
  const pixels = new Uint8Array(TILE_SIZE * TILE_SIZE * 4);
  for (let y = 0, at = 0; y < TILE_SIZE; y++) {
    for (let x = 0; x < TILE_SIZE; x++, at += 4) {
      const intensity = interpolate(precipitation, x + 0.5, y + 0.5);
      if (intensity <= MIN_VISIBLE) continue;
      const temperature = interpolate(temperatures, x + 0.5, y + 0.5);
      const melting = smoothstep(0.2, 0.8, temperature);
      const melted = smoothstep(2.2, 2.8, temperature);
      const shade = Math.round(clamp(intensity) * (RAMP_SIZE - 1)) * 3;
      for (let k = 0; k < 3; k++) {
        const cold = snow[shade + k]! + (sleet[shade + k]! - snow[shade + k]!) * melting;
        pixels[at + k] = cold + (rain[shade + k]! - cold) * melted;
      }
      pixels[at + 3] = 255 * smoothstep(MIN_VISIBLE, MIN_OPAQUE, intensity);
    }
  }
  return encode(pixels);
}

/** The radar's timeline requests the same frames repeatedly. */
const cachedTile = createLruCache<Promise<Buffer>>(1500);

export const radarTile = (tile: Tile, epochSeconds: number): Promise<Buffer> =>
  cachedTile(`${epochSeconds}/${tile.z}/${tile.x}/${tile.y}`, () => renderRadarTile(tile, epochSeconds));
