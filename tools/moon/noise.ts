import { fade, mix } from '../../gateway/model/math.ts';
import { permutation, createRandom } from '../../gateway/model/noise.ts';
import type { Vector } from './vector.ts';

const random = createRandom(7);
const lattice = Float32Array.from({ length: 256 }, () => random() * 2 - 1);
const order = permutation(random);

const at = (x: number, y: number, z: number) =>
  lattice[order[(order[(order[x & 255]! + y) & 255]! + z) & 255]!]!;

/** Smooth noise from -1 to 1, one hill or hollow to each unit of space. */
function noise([x, y, z]: Vector): number {
  const [left, top, front] = [Math.floor(x), Math.floor(y), Math.floor(z)];
  const [u, v, w] = [fade(x - left), fade(y - top), fade(z - front)];
  const row = (down: number, back: number) =>
    mix(at(left, top + down, front + back), at(left + 1, top + down, front + back), u);
  return mix(mix(row(0, 0), row(1, 0), v), mix(row(0, 1), row(1, 1), v), w);
}

/** Turned a little for each octave, so that no direction of the grid shows. */
const turn = ([x, y, z]: Vector): Vector => [
  0.8 * y + 0.6 * z,
  -0.8 * x + 0.36 * y - 0.48 * z,
  -0.6 * x - 0.48 * y + 0.64 * z,
];

/** Noise with finer and finer noise on top. */
export function roughness(point: Vector, frequency: number, octaves: number): number {
  let place = point;
  let sum = 0;
  for (let octave = 0; octave < octaves; octave += 1) {
    place = turn(place);
    const scale = frequency * 2.03 ** octave;
    sum += noise([place[0] * scale, place[1] * scale, place[2] * scale]) / 2 ** octave;
  }
  return sum / 2;
}
