import { fade, mix } from './math.ts';

/** Smooth 3D noise, about -0.9 to 0.9 with a standard deviation near 0.27. */
type Noise = (x: number, y: number, z: number) => number;

/** Returns uniform numbers from 0 to 1. */
export type Random = () => number;

export function createRandom(seed: number): Random {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** The numbers 0 to 255, shuffled: the hash table of a noise lattice. */
export function permutation(random: Random): Uint8Array {
  const table = Uint8Array.from({ length: 256 }, (_, index) => index);
  for (let last = 255; last > 0; last--) {
    const other = Math.floor(random() * (last + 1));
    [table[last], table[other]] = [table[other]!, table[last]!];
  }
  return table;
}

/** Gradient noise on a lattice that repeats every 256 units. A radar tile samples it half a million times. */
export function makeNoise(seed: number): Noise {
  const shuffled = permutation(createRandom(seed));
  const order = new Uint8Array(512);
  order.set(shuffled);
  order.set(shuffled, 256);
  const at = (index: number) => order[index]!;

  return (x, y, z) => {
    const floorX = Math.floor(x);
    const floorY = Math.floor(y);
    const floorZ = Math.floor(z);
    const dx = x - floorX;
    const dy = y - floorY;
    const dz = z - floorZ;
    const left = floorX & 255;
    const top = floorY & 255;
    const front = floorZ & 255;
    const u = fade(dx);
    const v = fade(dy);
    const w = fade(dz);
    const a = at(left) + top;
    const b = at(left + 1) + top;
    const a0 = at(a) + front;
    const a1 = at(a + 1) + front;
    const b0 = at(b) + front;
    const b1 = at(b + 1) + front;
    const near = mix(
      mix(gradient(at(a0), dx, dy, dz), gradient(at(b0), dx - 1, dy, dz), u),
      mix(gradient(at(a1), dx, dy - 1, dz), gradient(at(b1), dx - 1, dy - 1, dz), u),
      v,
    );
    const far = mix(
      mix(gradient(at(a0 + 1), dx, dy, dz - 1), gradient(at(b0 + 1), dx - 1, dy, dz - 1), u),
      mix(gradient(at(a1 + 1), dx, dy - 1, dz - 1), gradient(at(b1 + 1), dx - 1, dy - 1, dz - 1), u),
      v,
    );
    return mix(near, far, w);
  };
}

/** The dot product with one of twelve gradients, the midpoints of a cube's edges. */
function gradient(hash: number, x: number, y: number, z: number): number {
  const direction = hash & 15;
  const first = direction < 8 ? x : y;
  const second = direction < 4 ? y : direction === 12 || direction === 14 ? x : z;
  return ((direction & 1) === 0 ? first : -first) + ((direction & 2) === 0 ? second : -second);
}
