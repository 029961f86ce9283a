/*
 * Sums octaves of smooth random noise at a point in space, from tables filled once on loading. The
 * fixed seed makes each run give the same values, and as both tables draw from one generator,
 * swapping their order would change the pattern.
 */
import { fade, mix } from '../../gateway/model/math.ts';
import { permutation, createRandom } from '../../gateway/model/noise.ts';
import type { Vector } from './vector.ts';

const random = createRandom(7);
const lattice = Float32Array.from({ length: 256 }, () => random() * 2 - 1);
const order = permutation(random);

/**
 * The mask repeats the lattice every 256 cells and keeps negative coordinates valid: -1 becomes
 * 255.
 */
const at = (x: number, y: number, z: number) =>
  lattice[order[(order[(order[x & 255]! + y) & 255]! + z) & 255]!]!;

/** Value noise from -1 to 1 on a unit lattice. */
function noise([x, y, z]: Vector): number {
  const [left, top, front] = [Math.floor(x), Math.floor(y), Math.floor(z)];
  const [u, v, w] = [fade(x - left), fade(y - top), fade(z - front)];
  const row = (down: number, back: number) =>
    mix(at(left, top + down, front + back), at(left + 1, top + down, front + back), u);
  return mix(mix(row(0, 0), row(1, 0), v), mix(row(0, 1), row(1, 1), v), w);
}

/** Applied for each octave, to hide the axes of the lattice. */
const rotate = ([x, y, z]: Vector): Vector => [
  0.8 * y + 0.6 * z,
  -0.8 * x + 0.36 * y - 0.48 * z,
  -0.6 * x - 0.48 * y + 0.64 * z,
];

export function fractalNoise(point: Vector, frequency: number, octaves: number): number {
  let rotated = point;
  let sum = 0;
  for (let octave = 0; octave < octaves; octave += 1) {
    rotated = rotate(rotated);
    const scale = frequency * 2.03 ** octave;
    sum += noise([rotated[0] * scale, rotated[1] * scale, rotated[2] * scale]) / 2 ** octave;
  }
  // The weights 1, 1/2, 1/4 and so on add up to less than 2, so halving keeps the result within -1
  // to 1.
  return sum / 2;
}
