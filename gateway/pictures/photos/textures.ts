/*
 * Builds noise once as tileable arrays and reads it back at fractional positions. The 2D builders
 * sum octaves of lattice noise, doubling the cells from one octave to the next, and differ in how
 * they shape a noise value before adding it. The 3D builder sums octaves of closeness to random
 * feature points. Both samplers wrap with a bit mask, so the size given to a builder must be a
 * power of two.
 */
import { clamp, fade, mix } from '../../model/math.ts';
import { permutation, createRandom, type Random } from '../../model/noise.ts';

/** Tileable noise, precomputed into textures: one photo takes some ten million samples. */

/** A tileable square. Its size is a power of two. */
export type Texture = { size: number; data: Float32Array };

/** Bilinear sampling with wrap-around, in texel coordinates. */
export function sample({ size, data }: Texture, x: number, y: number): number {
  const column = Math.floor(x);
  const row = Math.floor(y);
  const u = x - column;
  const v = y - row;
  // For a power of two this mask is a modulo that also handles negative positions: with size 512,
  // x = -0.25 gives column -1, u = 0.75, left = 511 and right = 0.
  const mask = size - 1;
  const left = column & mask;
  const right = (column + 1) & mask;
  const upper = (row & mask) * size;
  const lower = ((row + 1) & mask) * size;
  const a = data[upper + left]!;
  const b = data[upper + right]!;
  const c = data[lower + left]!;
  const d = data[lower + right]!;
  const top = a + (b - a) * u;
  return top + (c + (d - c) * u - top) * v;
}

type Lattice = (x: number, y: number, period: number) => number;

/** Gradient noise from about -1 to 1 that repeats after `period` cells. */
function gradientNoise(random: Random): Lattice {
  const order = permutation(random);
  const directions = Array.from({ length: 256 }, () => random() * 2 * Math.PI);
  const across = Float32Array.from(directions, Math.cos);
  const down = Float32Array.from(directions, Math.sin);
  const corner = (x: number, y: number, dx: number, dy: number): number => {
    // The masks fold corners into 0 to 255, so a period above 256 would repeat its pattern within
    // the tile.
    const hash = order[(order[x & 255]! + y) & 255]!;
    return across[hash]! * dx + down[hash]! * dy;
  };
  return (x, y, period) => {
    const column = Math.floor(x);
    const row = Math.floor(y);
    const dx = x - column;
    const dy = y - row;
    // Wrapping the corners makes opposite edges meet: with period 16, x = 15.3 lies between corner
    // 15 and corner 0.
    const x0 = column % period;
    const x1 = (column + 1) % period;
    const y0 = row % period;
    const y1 = (row + 1) % period;
    const u = fade(dx);
    const upper = mix(corner(x0, y0, dx, dy), corner(x1, y0, dx - 1, dy), u);
    const lower = mix(corner(x0, y1, dx, dy - 1), corner(x1, y1, dx - 1, dy - 1), u);
    return mix(upper, lower, fade(dy)) * 1.5;
  };
}

type Octaves = { seed: number; size: number; cells: number; octaves: number; gain?: number };

function sumOctaves(
  { seed, size, cells, octaves, gain = 0.5 }: Octaves,
  shape: (noise: number) => number,
): Texture {
  const noise = gradientNoise(createRandom(seed));
  const data = new Float32Array(size * size);
  // With a gain of 0.5 the amplitudes 0.5, 0.25, 0.125 and so on stay below 1 in sum; a gain of
  // 0.6 over five octaves reaches about 1.15.
  let amplitude = 0.5;
  for (let octave = 0, period = cells; octave < octaves; octave++, period *= 2) {
    const scale = period / size;
    for (let y = 0, i = 0; y < size; y++) {
      for (let x = 0; x < size; x++, i++) {
        // Gradient noise is 0 at the lattice corners, so the offset of 0.37 texels keeps samples
        // off them. At scale 0.5, every second texel of every second row would otherwise read 0.
        data[i]! += amplitude * shape(noise(x * scale + 0.37 * scale, y * scale + 0.37 * scale, period));
      }
    }
    amplitude *= gain;
  }
  return { size, data };
}

/** Centred on 0. */
export const fractalNoise = (octaves: Octaves): Texture => sumOctaves(octaves, (noise) => noise);

/** From 0 to about 1. */
export const ridgedNoise = (octaves: Octaves): Texture =>
  sumOctaves(octaves, (noise) => (1 - Math.abs(noise)) ** 2);

/** A tileable 3D texture with values from 0 to 1. */
type Volume = { size: number; data: Float32Array };

export function sampleVolume({ size, data }: Volume, x: number, y: number, z: number): number {
  const x0 = Math.floor(x);
  const y0 = Math.floor(y);
  const z0 = Math.floor(z);
  const u = x - x0;
  const v = y - y0;
  const w = z - z0;
  const mask = size - 1;
  const left = x0 & mask;
  const right = (x0 + 1) & mask;
  // Values run along x first, then y, then z: a step in y skips size values, a step in z size *
  // size.
  const near = (y0 & mask) * size;
  const far = ((y0 + 1) & mask) * size;
  const low = (z0 & mask) * size * size;
  const high = ((z0 + 1) & mask) * size * size;
  const a = data[low + near + left]!;
  const b = data[low + far + left]!;
  const c = data[high + near + left]!;
  const d = data[high + far + left]!;
  const ab = a + (data[low + near + right]! - a) * u;
  const ab2 = b + (data[low + far + right]! - b) * u;
  const cd = c + (data[high + near + right]! - c) * u;
  const cd2 = d + (data[high + far + right]! - d) * u;
  const lower = ab + (ab2 - ab) * v;
  return lower + (cd + (cd2 - cd) * v - lower) * w;
}

/** Inverted cellular noise: high near its feature points, low between them. */
export function worleyNoise(seed: number, size: number, cells: number, octaves: number): Volume {
  const data = new Float32Array(size ** 3);
  // Three octaves reach at most 0.57 + 0.285 + 0.1425 = 0.9975, just within the range of a volume.
  let amplitude = 0.57;
  for (let octave = 0, period = cells; octave < octaves; octave++, period *= 2, amplitude *= 0.5) {
    addWorleyOctave(data, size, period, amplitude, createRandom(seed + octave));
  }
  return { size, data };
}

function addWorleyOctave(
  data: Float32Array,
  size: number,
  period: number,
  amplitude: number,
  random: Random,
): void {
  const points = Float32Array.from({ length: period ** 3 * 3 }, random);
  const scale = period / size;
  const around = [-1, 0, 1];
  // The cell and its direct neighbours suffice: a point further out is at least 1 away, where the
  // contribution has dropped to 0.
  const near = new Float32Array(27 * 3);
  // All texels of a cell share the same 27 feature points, so gather them once.
  const texels = size / period;
  // The period must divide the size, because tx, ty and tz form an array index: size 128 with
  // period 8 gives 16 texels per cell.
  for (let cz = 0; cz < period; cz++) {
    for (let cy = 0; cy < period; cy++) {
      for (let cx = 0; cx < period; cx++) {
        let n = 0;
        for (const k of around) {
          for (const j of around) {
            for (const i of around) {
              const wrap = (cell: number) => (cell + period) % period;
              const at = ((wrap(cz + k) * period + wrap(cy + j)) * period + wrap(cx + i)) * 3;
              // The offset comes from the wrapped cell but the position stays unwrapped, so
              // distances hold across the edge: for cx = 0 and i = -1, the last cell's point sits
              // between -1 and 0.
              near[n++] = cx + i + points[at]!;
              near[n++] = cy + j + points[at + 1]!;
              near[n++] = cz + k + points[at + 2]!;
            }
          }
        }
        for (let z = 0; z < texels; z++) {
          for (let y = 0; y < texels; y++) {
            for (let x = 0; x < texels; x++) {
              const tx = cx * texels + x;
              const ty = cy * texels + y;
              const tz = cz * texels + z;
              // Any start above 3 works, since the point in the texel's own cell is at most the
              // cell's diagonal away, 3 when squared.
              let nearestSquared = 9;
              for (let p = 0; p < 81; p += 3) {
                const dx = near[p]! - tx * scale;
                const dy = near[p + 1]! - ty * scale;
                const dz = near[p + 2]! - tz * scale;
                const distance = dx * dx + dy * dy + dz * dz;
                if (distance < nearestSquared) nearestSquared = distance;
              }
              data[(tz * size + ty) * size + tx]! += amplitude * clamp(1 - Math.sqrt(nearestSquared));
            }
          }
        }
      }
    }
  }
}
