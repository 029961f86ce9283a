import type { Vector } from './vector.ts';

/** Evenly spread numbers from 0 to 1, the same ones for the same seed. */
export function randomNumbers(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

const SIZE = 256;
const random = randomNumbers(7);
const lattice = Float32Array.from({ length: SIZE }, () => random() * 2 - 1);
const order = Uint8Array.from({ length: SIZE }, (_, index) => index);
for (let index = SIZE - 1; index > 0; index -= 1) {
  const other = Math.floor(random() * (index + 1));
  [order[index], order[other]] = [order[other]!, order[index]!];
}

const at = (x: number, y: number, z: number) =>
  lattice[order[(order[(order[x & 255]! + y) & 255]! + z) & 255]!]!;
const mix = (from: number, to: number, part: number) => from + (to - from) * part;
const ease = (part: number) => part * part * part * (part * (part * 6 - 15) + 10);

/** Smooth noise from -1 to 1, one hill or hollow to each unit of space. */
function noise([x, y, z]: Vector): number {
  const [left, top, front] = [Math.floor(x), Math.floor(y), Math.floor(z)];
  const [u, v, w] = [ease(x - left), ease(y - top), ease(z - front)];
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
