import { clamp, mix, smoothstep } from '../../model/math.ts';
import { createRandom } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import type { Colour, FrameBuffer } from './frame-buffer.ts';
import { fractalNoise, ridgedNoise, sample, type Texture } from './textures.ts';

/** A scalar field over the ground, in metres to the right of the camera and away from it. */
export type Field = (right: number, away: number) => number;

/** Ground cover: the colours, and the parameters that distribute them. */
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
  /** The strength of the farmland pattern. */
  fields: number;
  /** Height in metres of the roughness of bare ground. */
  roughness: number;
};

export type Land = {
  /** Offsets the ground textures, so that no two views share them. */
  shift: number;
  ground: Field;
  sunlit: Field;
  cover: Cover;
  cameraHeight: number;
  from: number;
  to: number;
};

const rough = ridgedNoise({ seed: 77, size: 512, cells: 8, octaves: 6, gain: 0.55 });
const patches = fractalNoise({ seed: 78, size: 512, cells: 8, octaves: 6, gain: 0.55 });

/** A height map of a canopy, with one cone for each tree. */
const treeTops: Texture = (() => {
  const size = 512;
  const data = new Float32Array(size * size);
  const random = createRandom(12);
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
/** The ratio between the depths of successive samples. */
const DEPTH_RATIO = 1.004;

/** The samples along one column of the picture, near to far. */
type Column = { base: Float32Array; height: Float32Array; trees: Float32Array; row: Float32Array };

const createColumn = (length: number): Column => ({
  base: new Float32Array(length),
  height: new Float32Array(length),
  trees: new Float32Array(length),
  row: new Float32Array(length),
});

export function paintLand(frame: FrameBuffer, land: Land, atmosphere: Atmosphere): void {
  const { width } = frame.view;
  const length = Math.ceil(Math.log(land.to / land.from) / Math.log(DEPTH_RATIO));
  const depths = Float32Array.from({ length }, (_, i) => land.from * DEPTH_RATIO ** i);
  const shade = createShader(land, atmosphere, depths, frame.view.focal);
  let left = createColumn(length);
  let column = createColumn(length);
  for (let x = -1; x < width; x++) {
    [left, column] = [column, left];
    const aside = (x - width / 2) / frame.view.focal;
    sampleColumn(column, land, frame, depths, aside);
    if (x >= 0) fillColumn(frame, x, aside, column, left, depths, shade);
  }
}

/** Samples the height of the ground plus its trees at each depth, and projects it to a pixel row. */
function sampleColumn(
  column: Column,
  { ground, cover, cameraHeight, shift }: Land,
  { view }: FrameBuffer,
  depths: Float32Array,
  aside: number,
): void {
  for (let i = 0; i < depths.length; i++) {
    const away = depths[i]!;
    const right = aside * away;
    const base = ground(right, away);
    const spot = right + shift;
    let height = base;
    let trees = 0;
    if (base > 0) {
      height += (sample(rough, spot * 0.11 + 40, away * 0.11) - 0.5) * clamp(base * 0.05) * cover.roughness;
      const hedge = cover.fields > 0 && fieldAt(spot, away) !== fieldAt(spot + 9, away + 14) ? 0.55 : 0;
      const wood = cover.trees + hedge + sample(patches, spot * 0.05, away * 0.05) * 1.6;
      const thinning = smoothstep(cover.treeLine * 0.6, cover.treeLine * 1.15, base) * 2.5;
      trees = clamp((wood - thinning) * 4) * smoothstep(3, 9, base);
      if (trees > 0) height += trees * sample(treeTops, spot * 0.55, away * 0.55) * TREE_HEIGHT;
    }
    column.base[i] = base;
    column.height[i] = height;
    column.trees[i] = trees;
    column.row[i] = view.horizon - ((height - cameraHeight) / away) * view.focal;
  }
}

/** Painter's algorithm: from far to near. */
function fillColumn(
  { view, light, distance }: FrameBuffer,
  x: number,
  aside: number,
  column: Column,
  left: Column,
  depths: Float32Array,
  shade: Shader,
): void {
  const isVisible = findVisible(column.row, view.height);
  const colour = new Float32Array(3);
  for (let i = depths.length - 2; i > 0; i--) {
    if (!isVisible[i] || column.base[i]! <= 0) continue;
    shade(colour, column, left, i, aside * depths[i]!);
    const top = Math.max(0, column.row[i]!);
    const bottom = Math.min(view.height, Math.max(column.row[i - 1]!, top + 1));
    const first = Math.floor(top);
    for (let y = first; y < bottom; y++) {
      const coverage = y === first ? 1 - (top - first) : 1;
      const at = y * view.width + x;
      for (let k = 0; k < 3; k++) light[at * 3 + k]! += (colour[k]! - light[at * 3 + k]!) * coverage;
      // The nearer depth, so that water fails the depth test at a shore.
      distance[at] = depths[i - 1]!;
    }
  }
}

/** A sample is visible if nothing nearer projects as high. The one before it is kept too, to close the gap. */
function findVisible(rows: Float32Array, bottom: number): Uint8Array {
  const isVisible = new Uint8Array(rows.length);
  let top = bottom + 2;
  for (let i = 0; i < rows.length; i++) {
    if (rows[i]! >= top) continue;
    top = rows[i]!;
    isVisible[i] = 1;
    if (i > 0) isVisible[i - 1] = 1;
  }
  return isVisible;
}

type Shader = (colour: Float32Array, column: Column, left: Column, i: number, right: number) => void;

function createShader(
  { cover, sunlit, shift }: Land,
  atmosphere: Atmosphere,
  depths: Float32Array,
  focal: number,
): Shader {
  const [lightRight, lightUp, lightAway] = atmosphere.toLight;
  const snowLine = atmosphere.hasSnowCover ? -2000 : cover.snowLine;
  return (colour, column, left, i, right) => {
    const away = depths[i]!;
    const height = column.height[i]!;
    const trees = column.trees[i]!;
    const gap = depths[i + 1]! - depths[i - 1]!;
    const slopeRight = clamp(((height - left.height[i]!) / away) * focal, -2.2, 2.2);
    const slopeAway = clamp((column.height[i + 1]! - column.height[i - 1]!) / gap, -2.2, 2.2);
    const normalUp = 1 / Math.hypot(slopeRight, 1, slopeAway);
    const lambert = clamp((lightUp - slopeRight * lightRight - slopeAway * lightAway) * normalUp);
    const steep = 1 - 1 / Math.hypot(1, (column.base[i + 1]! - column.base[i - 1]!) / gap, slopeRight * 0.6);

    const spot = right + shift;
    const broad = sample(patches, spot * 0.021 + 99, away * 0.021);
    const fine = sample(patches, spot * 0.17 + 9, away * 0.17);
    const dry = clamp(0.5 + broad * 1.3 + fine * 0.6 + cover.fields * fieldAt(spot, away));
    const tufts = 0.8 + 0.45 * sample(rough, spot * 0.9, away * 0.9);
    const stone = clamp(0.5 - fine * 1.5);
    const bare = Math.max(
      smoothstep(cover.bareFrom, cover.bareFrom + 0.18, steep + fine * 0.12),
      smoothstep(cover.treeLine, cover.treeLine * 1.6, height + broad * 400),
    );
    const beach = smoothstep(7, 1.5, column.base[i]!);
    const snow =
      smoothstep(-90, 120, height - snowLine + broad * 500 + fine * 200) *
      smoothstep(0.5, 0.28, steep + fine * 0.1);

    const direct = lambert * sunlit(right, away) * atmosphere.direct * (1 - 0.35 * trees);
    const skyExposure = 0.55 + 0.45 * normalUp;
    const fog = 1 - Math.exp(-away / atmosphere.visibility);
    for (let k = 0; k < 3; k++) {
      let albedo = mix(cover.grass[k]!, cover.dry[k]!, dry);
      albedo = mix(albedo, mix(cover.rock[k]!, cover.rockDark[k]!, stone), bare);
      albedo = mix(albedo, cover.shore[k]!, beach);
      albedo = mix(albedo, cover.forest[k]! * (0.75 + 0.5 * dry), trees);
      albedo = mix(albedo * tufts, 0.88 + 0.04 * k, snow * (1 - 0.45 * trees));
      colour[k] = mix(
        albedo * (atmosphere.sun[k]! * direct + atmosphere.ambient[k]! * skyExposure),
        atmosphere.haze[k]!,
        fog,
      );
    }
  };
}

/** Farmland cells with warped borders, each with its own shade from -0.5 to 0.5. */
function fieldAt(right: number, away: number): number {
  const bend = sample(patches, right * 0.02, away * 0.02 + 50) * 2;
  const column = Math.floor(right / 210 + away / 900 + bend);
  const row = Math.floor(away / 260 - right / 1100 + bend * 0.6 + (column & 1) * 0.4);
  const mixed = Math.imul(column * 374761393 + row * 668265263, 1274126177);
  return ((mixed >>> 16) & 255) / 255 - 0.5;
}
