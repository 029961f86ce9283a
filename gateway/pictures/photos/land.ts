import { clamp, randomNumbers, smoothstep } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import { cloudy, crested, mix, read, type Texture } from './textures.ts';
import type { Colour, Plate } from './view.ts';

/** Something that differs from place to place: metres to the right of the camera, and away from it. */
export type Field = (right: number, away: number) => number;

/** What grows and lies on the land. */
export type Cover = {
  grass: Colour;
  /** Colour of the drier patches. */
  dry: Colour;
  rock: Colour;
  rockDark: Colour;
  forest: Colour;
  shore: Colour;
  /** -1: none, 0: groves, 1: all over. */
  trees: number;
  treeLine: number;
  snowLine: number;
  /** How steep, from 0 to 1, the ground may be before it is bare. */
  bareFrom: number;
  /** How much the land is parted into fields. */
  fields: number;
  /** Height in metres of the roughness of bare ground. */
  roughness: number;
};

export type Land = {
  /** Shifts all patterns of the ground, so that no two views share them. */
  shift: number;
  ground: Field;
  sunlit: Field;
  cover: Cover;
  eye: number;
  from: number;
  to: number;
};

const rough = crested({ seed: 77, size: 512, cells: 8, octaves: 6, gain: 0.55 });
const patches = cloudy({ seed: 78, size: 512, cells: 8, octaves: 6, gain: 0.55 });

/** Tree tops seen from above, a cone for each tree. */
const treeTops: Texture = (() => {
  const size = 512;
  const data = new Float32Array(size * size);
  const random = randomNumbers(12);
  for (let tree = 0; tree < 5200; tree++) {
    const x = random() * size;
    const y = random() * size;
    const height = 0.55 + random() * 0.45;
    const radius = 3.2 + random() * 2.6;
    for (let row = Math.floor(y - radius); row <= y + radius; row++) {
      for (let column = Math.floor(x - radius); column <= x + radius; column++) {
        const at = (row & (size - 1)) * size + (column & (size - 1));
        data[at] = Math.max(data[at]!, height * (1 - Math.hypot(column - x, row - y) / radius));
      }
    }
  }
  return { size, data };
})();

const TREE_HEIGHT = 17;
/** Each sample lies this much farther away than the one before it. */
const STRIDE = 1.004;

/** The samples along one column of the picture, near to far. */
type Column = { base: Float32Array; height: Float32Array; trees: Float32Array; row: Float32Array };

const columnOf = (length: number): Column => ({
  base: new Float32Array(length),
  height: new Float32Array(length),
  trees: new Float32Array(length),
  row: new Float32Array(length),
});

export function paintLand(plate: Plate, land: Land, air: Atmosphere): void {
  const { width } = plate.view;
  const length = Math.ceil(Math.log(land.to / land.from) / Math.log(STRIDE));
  const aways = Float32Array.from({ length }, (_, i) => land.from * STRIDE ** i);
  const shade = shaderOf(land, air, aways, plate.view.focal);
  let left = columnOf(length);
  let column = columnOf(length);
  for (let x = -1; x < width; x++) {
    [left, column] = [column, left];
    const aside = (x - width / 2) / plate.view.focal;
    survey(column, land, plate, aways, aside);
    if (x >= 0) fillColumn(plate, x, aside, column, left, aways, shade);
  }
}

/** Finds the height of the land, with all that stands on it, and the row where each sample shows. */
function survey(
  column: Column,
  { ground, cover, eye, shift }: Land,
  { view }: Plate,
  aways: Float32Array,
  aside: number,
): void {
  for (let i = 0; i < aways.length; i++) {
    const away = aways[i]!;
    const right = aside * away;
    const base = ground(right, away);
    const spot = right + shift;
    let height = base;
    let trees = 0;
    if (base > 0) {
      height += (read(rough, spot * 0.11 + 40, away * 0.11) - 0.5) * clamp(base * 0.05) * cover.roughness;
      const hedge = cover.fields > 0 && fieldAt(spot, away) !== fieldAt(spot + 9, away + 14) ? 0.55 : 0;
      const wood = cover.trees + hedge + read(patches, spot * 0.05, away * 0.05) * 1.6;
      const thinning = smoothstep(cover.treeLine * 0.6, cover.treeLine * 1.15, base) * 2.5;
      trees = clamp((wood - thinning) * 4) * smoothstep(3, 9, base);
      if (trees > 0) height += trees * read(treeTops, spot * 0.55, away * 0.55) * TREE_HEIGHT;
    }
    column.base[i] = base;
    column.height[i] = height;
    column.trees[i] = trees;
    column.row[i] = view.horizon - ((height - eye) / away) * view.focal;
  }
}

/** Paints from far to near, so that what is near covers what is behind it. */
function fillColumn(
  { view, light, distance }: Plate,
  x: number,
  aside: number,
  column: Column,
  left: Column,
  aways: Float32Array,
  shade: Shader,
): void {
  const seen = visible(column.row, view.height);
  const colour = new Float32Array(3);
  for (let i = aways.length - 2; i > 0; i--) {
    if (!seen[i] || column.base[i]! <= 0) continue;
    shade(colour, column, left, i, aside * aways[i]!);
    const top = Math.max(0, column.row[i]!);
    const bottom = Math.min(view.height, Math.max(column.row[i - 1]!, top + 1));
    const first = Math.floor(top);
    for (let y = first; y < bottom; y++) {
      const share = y === first ? 1 - (top - first) : 1;
      const at = y * view.width + x;
      for (let k = 0; k < 3; k++) light[at * 3 + k]! += (colour[k]! - light[at * 3 + k]!) * share;
      // Its nearer end: at a shore the water must not win.
      distance[at] = aways[i - 1]!;
    }
  }
}

/** A sample shows when nothing nearer reaches as high. The one in front of it closes the gap. */
function visible(rows: Float32Array, bottom: number): Uint8Array {
  const seen = new Uint8Array(rows.length);
  let top = bottom + 2;
  for (let i = 0; i < rows.length; i++) {
    if (rows[i]! >= top) continue;
    top = rows[i]!;
    seen[i] = 1;
    if (i > 0) seen[i - 1] = 1;
  }
  return seen;
}

type Shader = (colour: Float32Array, column: Column, left: Column, i: number, right: number) => void;

function shaderOf(
  { cover, sunlit, shift }: Land,
  air: Atmosphere,
  aways: Float32Array,
  focal: number,
): Shader {
  const [lightRight, lightUp, lightAway] = air.toLight;
  const snowLine = air.whiteGround ? -2000 : cover.snowLine;
  return (colour, column, left, i, right) => {
    const away = aways[i]!;
    const height = column.height[i]!;
    const trees = column.trees[i]!;
    const gap = aways[i + 1]! - aways[i - 1]!;
    const across = clamp(((height - left.height[i]!) / away) * focal, -2.2, 2.2);
    const along = clamp((column.height[i + 1]! - column.height[i - 1]!) / gap, -2.2, 2.2);
    const upright = 1 / Math.hypot(across, 1, along);
    const facing = clamp((lightUp - across * lightRight - along * lightAway) * upright);
    const steep = 1 - 1 / Math.hypot(1, (column.base[i + 1]! - column.base[i - 1]!) / gap, across * 0.6);

    const spot = right + shift;
    const broad = read(patches, spot * 0.021 + 99, away * 0.021);
    const fine = read(patches, spot * 0.17 + 9, away * 0.17);
    const dry = clamp(0.5 + broad * 1.3 + fine * 0.6 + cover.fields * fieldAt(spot, away));
    const tufts = 0.8 + 0.45 * read(rough, spot * 0.9, away * 0.9);
    const stone = clamp(0.5 - fine * 1.5);
    const bare = Math.max(
      smoothstep(cover.bareFrom, cover.bareFrom + 0.18, steep + fine * 0.12),
      smoothstep(cover.treeLine, cover.treeLine * 1.6, height + broad * 400),
    );
    const beach = smoothstep(7, 1.5, column.base[i]!);
    const snow =
      smoothstep(-90, 120, height - snowLine + broad * 500 + fine * 200) *
      smoothstep(0.5, 0.28, steep + fine * 0.1);

    const direct = facing * sunlit(right, away) * air.direct * (1 - 0.35 * trees);
    const open = 0.55 + 0.45 * upright;
    const veil = 1 - Math.exp(-away / air.sight);
    for (let k = 0; k < 3; k++) {
      let own = mix(cover.grass[k]!, cover.dry[k]!, dry);
      own = mix(own, mix(cover.rock[k]!, cover.rockDark[k]!, stone), bare);
      own = mix(own, cover.shore[k]!, beach);
      own = mix(own, cover.forest[k]! * (0.75 + 0.5 * dry), trees);
      own = mix(own * tufts, 0.88 + 0.04 * k, snow * (1 - 0.45 * trees));
      colour[k] = mix(own * (air.lamp[k]! * direct + air.ambient[k]! * open), air.air[k]!, veil);
    }
  };
}

/** Fields between bent borders, each with a shade of its own from -0.5 to 0.5. */
function fieldAt(right: number, away: number): number {
  const bend = read(patches, right * 0.02, away * 0.02 + 50) * 2;
  const column = Math.floor(right / 210 + away / 900 + bend);
  const row = Math.floor(away / 260 - right / 1100 + bend * 0.6 + (column & 1) * 0.4);
  const mixed = Math.imul(column * 374761393 + row * 668265263, 1274126177);
  return ((mixed >>> 16) & 255) / 255 - 0.5;
}
