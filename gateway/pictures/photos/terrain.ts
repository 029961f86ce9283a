/*
 * Generates the height maps for the scenes and computes where sunlight reaches them. The recipes
 * shape seeded noise into square maps, and the mountains are then eroded in place; with fixed
 * seeds, each recipe repeats its result. Both `erode` and `sunlight` wrap coordinates with a bit
 * mask, so sides have to be powers of two.
 */
import { clamp, mix, smoothstep } from '../../model/math.ts';
import { createRandom, type Random } from '../../model/noise.ts';
import { fractalNoise, ridgedNoise, sample, type Texture } from './textures.ts';

/** Tileable height maps, from about 0 to 1. */
export const terrains = {
  mountains: (): Texture => {
    const size = 1024;
    const bumps = fractalNoise({ seed: 4, size, cells: 2, octaves: 4 });
    const ridges = ridgedNoise({ seed: 5, size, cells: 3, octaves: 9, gain: 0.47 });
    const data = bumps.data.map((bump, i) => {
      const warp = bump * size * 0.07;
      const ridge = sample(ridges, (i % size) + warp, Math.floor(i / size) - warp);
      // Ridges shrink to a quarter of their height where the broad bumps are low, which separates
      // ranges from valleys.
      return ridge * mix(0.25, 1, smoothstep(-0.45, 0.5, bump));
    });
    erode({ size, data }, createRandom(6), size * size * 0.3);
    return { size, data };
  },

  hills: (): Texture => {
    const size = 512;
    const swell = fractalNoise({ seed: 21, size, cells: 4, octaves: 6, gain: 0.36 });
    return { size, data: swell.data.map((value) => clamp(0.5 + value * 0.95)) };
  },

  /** Asymmetric ridges: a long windward slope and a short slip face. */
  dunes: (): Texture => {
    const size = 512;
    const bend = fractalNoise({ seed: 31, size, cells: 3, octaves: 4, gain: 0.4 });
    const data = bend.data.map((value, i) => {
      // Eight whole periods fit across the map, so the dunes join up at its left and right edges.
      const phase =
        ((i % size) / size) * 8 + value * 2.4 + Math.sin((Math.floor(i / size) / size) * 2 * Math.PI) * 0.4;
      const along = phase - Math.floor(phase);
      // The two slopes meet at 0.72, where both are about 0.99, so the crest has no jump.
      const ridge = along < 0.72 ? smoothstep(-0.1, 0.78, along) : 1 - smoothstep(0.7, 1.02, along);
      return ridge * clamp(0.62 + value * 0.9);
    });
    return { size, data };
  },

  /** Flat-topped rocks that stand on a plain, each on a skirt of rubble. */
  mesas: (): Texture => {
    const size = 1024;
    const bumps = fractalNoise({ seed: 45, size, cells: 5, octaves: 8, gain: 0.42 });
    const gullies = ridgedNoise({ seed: 46, size, cells: 24, octaves: 4 });
    const data = bumps.data.map((bump, i) => {
      const edge = bump - gullies.data[i]! * 0.05;
      // Two cliffs with a ledge between them: the wall climbs steeply from 0.17 to 0.2, rests, and
      // climbs again from 0.235 to 0.26.
      const wall = smoothstep(0.17, 0.2, edge) * 0.52 + smoothstep(0.235, 0.26, edge) * 0.26;
      return 0.05 + smoothstep(-0.02, 0.19, edge) * 0.2 + wall + bump * 0.06;
    });
    return { size, data };
  },
};

export type TerrainName = keyof typeof terrains;

/** Hydraulic erosion: fast drops carry soil away, slow ones deposit it. */
function erode(terrain: Texture, random: Random, drops: number): void {
  const { size, data } = terrain;
  const mask = size - 1;
  const steepness = size / 6;
  for (let drop = 0; drop < drops; drop++) {
    let x = random() * size;
    let y = random() * size;
    let dx = 0;
    let dy = 0;
    let speed = 1;
    let water = 1;
    let sediment = 0;
    for (let life = 0; life < 36; life++) {
      const column = Math.floor(x);
      const row = Math.floor(y);
      const u = x - column;
      const v = y - row;
      // Drops may leave the map on any side. The mask brings them back, negative positions too: -1
      // & 1023 is 1023.
      const upper = (row & mask) * size;
      const lower = ((row + 1) & mask) * size;
      const a = upper + (column & mask);
      const b = upper + ((column + 1) & mask);
      const c = lower + (column & mask);
      const d = lower + ((column + 1) & mask);
      // Downhill, with 15% of the previous direction kept as inertia.
      dx = dx * 0.15 - mix(data[b]! - data[a]!, data[d]! - data[c]!, v) * steepness * 0.85;
      dy = dy * 0.15 - mix(data[c]! - data[a]!, data[d]! - data[b]!, u) * steepness * 0.85;
      const length = Math.hypot(dx, dy);
      // On level ground there is no direction, and the division below would spread NaN through the
      // map.
      if (length < 1e-9) break;
      dx /= length;
      dy /= length;
      const height = mix(mix(data[a]!, data[b]!, u), mix(data[c]!, data[d]!, u), v);
      x += dx;
      y += dy;
      const fall = height - sample(terrain, x, y);
      const capacity = Math.max(fall * steepness, 0.01) * speed * water * 0.012;
      // Positive values dig, negative ones deposit. A drop that ran uphill fills at most the
      // height it climbed, one that is overloaded drops 30% of the excess, and digging is limited
      // to the fall so that it cannot leave a pit.
      const eroded =
        fall < 0
          ? -Math.min(-fall, sediment)
          : sediment > capacity
            ? (capacity - sediment) * 0.3
            : Math.min((capacity - sediment) * 0.35, fall);
      sediment += eroded;
      // The four shares add up to 1, so the soil taken from the map equals what the drop picks up.
      data[a]! -= eroded * (1 - u) * (1 - v);
      data[b]! -= eroded * u * (1 - v);
      data[c]! -= eroded * (1 - u) * v;
      data[d]! -= eroded * u * v;
      speed = Math.sqrt(Math.max(0.05, speed * speed + fall * steepness * 2));
      // After all 36 steps 58% of the water is left, so a drop carries less and less.
      water *= 0.985;
    }
  }
}

/**
 * A shadow map: the direct light at each texel. `toLight` is the horizontal direction, `rise` the ray's climb per
 * texel.
 */
export function sunlight({ size, data }: Texture, toLight: readonly [number, number], rise: number): Texture {
  const mask = size - 1;
  const shadow = new Float32Array(size * size);
  const light = new Float32Array(size * size);
  const alongX = Math.abs(toLight[0]) >= Math.abs(toLight[1]);
  // The sweep moves one texel at a time along the axis closer to the light, so the sideways drift
  // is at most one lane.
  const [major, minor] = alongX ? toLight : [toLight[1], toLight[0]];
  const forward = Math.sign(major);
  const drift = minor / Math.abs(major);
  // One step along the main axis covers more than a texel of the ray: for a direction of (0.8,
  // 0.6) the drift is 0.75 and the drop 1.25 times `rise`.
  const drop = rise / Math.abs(major);
  const at = (step: number, lane: number) =>
    alongX ? (lane & mask) * size + (step & mask) : (step & mask) * size + (lane & mask);
  // The map tiles, so the sweep goes on for another half to carry the shadows across its edge.
  for (let n = 0; n < size * 1.5; n++) {
    // The sweep runs away from the light, so the neighbour on the lit side is done before this one
    // reads it.
    const step = -forward * n;
    for (let lane = 0; lane < size; lane++) {
      const source = Math.floor(lane + drift);
      const before = shadow[at(step + forward, source)]!;
      const beside = shadow[at(step + forward, source + 1)]!;
      // The shadow's upper edge as it arrives here, interpolated between two lanes and lowered by
      // one step.
      const edge = mix(before, beside, lane + drift - source) - drop;
      const here = at(step, lane);
      const height = data[here]!;
      shadow[here] = Math.max(height, edge);
      // Shade deepens over five drops: with a height of 0.4 and a drop of 0.01, an edge at 0.425
      // leaves half the light, and one at 0.45 none.
      light[here] = clamp(1 - (edge - height) / (drop * 5));
    }
  }
  return { size, data: light };
}
