/*
 * Paints a skyline and the promenade before it into the frame buffer. `layOutBuildings` draws
 * random boxes row by row, `paintCity` sorts them from far to near, and the function from
 * `wallPainter` casts one ray per pixel column at a box, then writes light and distance down the
 * wall. Later paint covers earlier paint without a depth test, so the order matters and the quay
 * comes last. Layout and lamps share one random generator, so an added or removed draw changes
 * what follows it.
 */
import { clamp, mix, smoothstep } from '../../model/math.ts';
import { createRandom, type Random } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import { brightness, type Colour, type FrameBuffer } from './frame-buffer.ts';
import { fractalNoise, sample } from './textures.ts';

/**
 * A box standing on the ground. `right` and `away` locate its centre in metres from the camera,
 * `cos` and `sin` its turn about the vertical axis.
 */
type Building = {
  right: number;
  away: number;
  /** Sizes are in metres. */
  halfWidth: number;
  halfDepth: number;
  height: number;
  cos: number;
  sin: number;
  wall: Colour;
  /** From 0 (small windows in a wall) to 1 (a glass facade). */
  glass: number;
  /** The fraction of its windows that are lit after dark. */
  litFraction: number;
  /**
   * Seeds the window hash. Setbacks and masts inherit it from their tower.
   */
  id: number;
};

/**
 * In metres. The centres of the nearest row lie at 625 or more, so the quay stays in front of
 * them.
 */
export const QUAY_DISTANCE = 620;
/**
 * One floor by one bay is the cell that holds a window.
 */
const FLOOR_HEIGHT = 3.7;
const BAY_WIDTH = 3.2;

const walls: readonly Colour[] = [
  [0.5, 0.47, 0.42],
  [0.42, 0.34, 0.27],
  [0.6, 0.59, 0.56],
  [0.33, 0.33, 0.35],
  [0.5, 0.3, 0.21],
  [0.27, 0.31, 0.35],
];

const canopyNoise = fractalNoise({ seed: 71, size: 512, cells: 32, octaves: 4, gain: 0.6 });

type Row = {
  away: number;
  widthRange: readonly [number, number];
  heightRange: readonly [number, number];
  /**
   * The step to the next building in widths of this one, before a random extra of up to 0.25. At
   * 1.2, a building 40 metres wide advances the row by 48 to 58 metres.
   */
  gap: number;
};

/** From the distant towers to the houses on the waterfront. */
const rows: readonly Row[] = [
  { away: 2300, widthRange: [26, 48], heightRange: [60, 300], gap: 1.5 },
  { away: 1900, widthRange: [24, 46], heightRange: [45, 330], gap: 1.35 },
  { away: 1500, widthRange: [24, 44], heightRange: [35, 240], gap: 1.3 },
  { away: 1150, widthRange: [20, 42], heightRange: [24, 130], gap: 1.2 },
  { away: 880, widthRange: [18, 40], heightRange: [16, 62], gap: 1.12 },
  { away: 700, widthRange: [14, 34], heightRange: [10, 27], gap: 1.08 },
];

/**
 * `reach` is the sideways extent per metre of distance, so distant rows are laid out wider and
 * still span the view.
 */
function layOutBuildings(random: Random, reach: number): Building[] {
  // Buildings share one street grid, turned by up to 0.45 radians. About one in five deviates by
  // another 0.5.
  const turn = (random() - 0.5) * 0.9;
  // Relative to distance, so the tall centres of all rows line up in the picture, right of the
  // middle.
  const centre = 0.1 + random() * 0.14;
  return rows.flatMap(({ away, widthRange, heightRange, gap }) => {
    const buildings: Building[] = [];
    for (let right = -reach * away; right < reach * away;) {
      const halfWidth = mix(...widthRange, random()) / 2;
      // A bell curve: 1 at the centre, 0.37 at an offset of 0.2 and 0.02 at 0.4.
      const downtown = Math.exp(-(((right / away - centre) / 0.2) ** 2));
      // The exponent makes very tall towers rarer. At the centre of the row at 1900 metres, two
      // draws of 0.5 give about 175 metres.
      const height = mix(heightRange[0], heightRange[1], downtown * random() ** 1.3 + 0.1 * random());
      const angle = turn + (random() < 0.2 ? 0.5 : 0);
      const tower: Building = {
        right: right + halfWidth,
        away: away + (random() - 0.5) * 150,
        halfWidth,
        halfDepth: halfWidth * (0.7 + random() * 0.5),
        height,
        cos: Math.cos(angle),
        sin: Math.sin(angle),
        wall: walls[Math.floor(random() * walls.length)]!,
        glass: height > 90 && random() < 0.65 ? 0.75 + random() * 0.25 : random() * 0.35,
        litFraction: 0.12 + random() * 0.4,
        id: Math.floor(random() * 1e6),
      };
      buildings.push(tower);
      // Towers have a setback near the top, and some have a mast.
      if (height > 110 && random() < 0.7) {
        // A tower of 200 metres gets a setback reaching 216 to 240 metres, and a mast, if drawn,
        // reaches 280.
        buildings.push({
          ...tower,
          halfWidth: halfWidth * 0.68,
          halfDepth: tower.halfDepth * 0.68,
          height: height * (1.08 + random() * 0.12),
        });
        if (random() < 0.5)
          buildings.push({ ...tower, halfWidth: 0.9, halfDepth: 0.9, height: height * 1.4, glass: 0 });
      }
      right += halfWidth * 2 * (gap + random() * 0.25);
    }
    return buildings;
  });
}

export function paintCity(
  frame: FrameBuffer,
  atmosphere: Atmosphere,
  cameraHeight: number,
  seed: number,
): void {
  const { view } = frame;
  const random = createRandom(seed + 3000);
  const reach = (view.width / 2 / view.focal) * 1.1;
  // The minimum gives all narrow views of one seed the same city, since the number of draws
  // depends on the reach.
  const buildings = layOutBuildings(random, Math.max(reach, 0.5));
  const paintWall = wallPainter(frame, atmosphere, cameraHeight);
  // At equal distance the lower box goes first, so a setback is painted over its tower and a mast
  // over both.
  for (const building of buildings.toSorted((a, b) => b.away - a.away || a.height - b.height)) {
    // The circle around the box holds at every angle, which gives a range of columns to try. Rays
    // that miss are rejected by the painter.
    const radius = Math.hypot(building.halfWidth, building.halfDepth);
    const column = (right: number) => view.width / 2 + (right / (building.away - radius)) * view.focal;
    const first = Math.max(0, Math.floor(column(building.right - radius)) - 4);
    const last = Math.min(view.width - 1, Math.ceil(column(building.right + radius)) + 4);
    for (let x = first; x <= last; x++) paintWall(building, x);
  }
  paintQuay(frame, atmosphere, cameraHeight, random);
}

/** Returns a function that casts the ray of one pixel column against a building's box, and shades the wall it hits. */
function wallPainter({ view, light, distance }: FrameBuffer, atmosphere: Atmosphere, cameraHeight: number) {
  // Walls are vertical, so the light's upward component has no effect on them.
  const [lightRight, , lightAway] = atmosphere.toLight;
  // Reaches 0, and windows stop glowing, once ambient brightness is 0.2. At 0.04 it is 0.8.
  const darkness = clamp(1 - brightness(atmosphere.ambient) * 5);
  const lampGlow: Colour = [1, 0.66, 0.34];
  return (building: Building, x: number): void => {
    const { right, away, halfWidth, halfDepth, height, cos, sin, wall, glass, litFraction, id } = building;
    // Sideways metres per metre of depth. `entry` and `exit` are therefore depths, not lengths
    // along the ray.
    const aside = (x + 0.5 - view.width / 2) / view.focal;
    // The ray in the building's local coordinates.
    const startU = -right * cos - away * sin;
    const startV = right * sin - away * cos;
    const stepU = aside * cos + sin;
    const stepV = -aside * sin + cos;
    const enterU = (-Math.sign(stepU) * halfWidth - startU) / stepU;
    const enterV = (-Math.sign(stepV) * halfDepth - startV) / stepV;
    // The ray is inside once it has passed both near faces and until it leaves the first far one.
    // Entries at 880 and 890 with exits at 905 and 900 mean a hit at 890.
    const entry = Math.max(enterU, enterV);
    const exit = Math.min(
      (Math.sign(stepU) * halfWidth - startU) / stepU,
      (Math.sign(stepV) * halfDepth - startV) / stepV,
    );
    if (entry > exit) return;
    // The face entered last is the one that is hit. Its normal is turned back into view directions
    // below.
    const side = enterU > enterV;
    const along = side ? startV + entry * stepV : startU + entry * stepU;
    const normalRight = side ? -Math.sign(stepU) * cos : Math.sign(stepV) * sin;
    const normalAway = side ? -Math.sign(stepU) * sin : -Math.sign(stepV) * cos;
    const direct = clamp(normalRight * lightRight + normalAway * lightAway) * atmosphere.direct;
    const metresPerPixel = entry / view.focal;
    // Windows are drawn in full up to about 1.4 metres per pixel and fade out by 5.4, where they
    // would only flicker between pixels.
    const detail = clamp(1.9 / metresPerPixel - 0.35);
    const fog = 1 - Math.exp(-entry / (atmosphere.visibility * 0.6));
    const top = view.horizon - ((height - cameraHeight) / entry) * view.focal;
    const foot = Math.min(view.horizon + (cameraHeight / entry) * view.focal, view.height);
    const bay = Math.floor(along / BAY_WIDTH);
    const inBay = along / BAY_WIDTH - bay;
    for (let y = Math.max(0, Math.floor(top)); y < foot; y++) {
      const altitude = cameraHeight + ((view.horizon - y) / view.focal) * entry;
      const floor = Math.floor(altitude / FLOOR_HEIGHT);
      const inFloor = altitude / FLOOR_HEIGHT - floor;
      // Pixels of one window share a hash. Its low ten bits decide whether the window is lit, the
      // next eight how brightly.
      const hash = Math.imul((id + floor * 7349) ^ (bay * 91193), 2654435761) >>> 8;
      const chance = (hash & 1023) / 1023;
      // More glass means thinner frames: the pane starts at 0.32 of the bay for 0 and at 0.08 for
      // 1. The top two metres stay wall.
      const isPane = inBay > 0.32 - glass * 0.24 && inFloor > 0.34 - glass * 0.2 && altitude < height - 2;
      // From afar each pixel takes the approximate share of glass in the facade instead of a sharp
      // pane.
      const pane = mix(0.42 + glass * 0.4, isPane ? 1 : 0, detail);
      const shine = 0.35 + 0.5 * clamp(altitude / 260) + (chance - 0.5) * 0.14 * detail;
      const litWindow = darkness * pane * (chance < litFraction ? 0.35 + ((hash >> 10) & 255) / 300 : 0.012);
      // Softens the roof line: with `top` at 100.3, row 100 is covered by 0.7 and lower rows
      // fully.
      const coverage = clamp(y + 1 - top);
      const at = y * view.width + x;
      for (let k = 0; k < 3; k++) {
        const stone =
          wall[k]! *
          (atmosphere.sun[k]! * direct + atmosphere.ambient[k]! * (0.5 + 0.4 * clamp(altitude / 60)));
        const reflection =
          mix(atmosphere.horizon[k]!, atmosphere.middle[k]!, shine) * mix(0.32, 0.62, glass) +
          atmosphere.sun[k]! * direct * 0.08;
        const facade = mix(stone, reflection, pane) + litWindow * lampGlow[k]! * 0.7;
        light[at * 3 + k]! += (mix(facade, atmosphere.haze[k]!, fog) - light[at * 3 + k]!) * coverage;
      }
      distance[at] = entry;
    }
  };
}

/** A promenade with trees, and lamps after dark. */
function paintQuay(
  { view, light, distance }: FrameBuffer,
  atmosphere: Atmosphere,
  cameraHeight: number,
  random: Random,
): void {
  const row = (altitude: number) => view.horizon - ((altitude - cameraHeight) / QUAY_DISTANCE) * view.focal;
  const metresPerPixel = QUAY_DISTANCE / view.focal;
  const stone: Colour = [0.3, 0.28, 0.25];
  const leaves: Colour = atmosphere.hasSnowCover ? [0.5, 0.52, 0.55] : [0.05, 0.08, 0.028];
  const fog = 1 - Math.exp(-QUAY_DISTANCE / (atmosphere.visibility * 0.6));
  for (let x = 0; x < view.width; x++) {
    const right = (x - view.width / 2) * metresPerPixel;
    // Crowns end 4 to 13 metres up. Coarse noise groups the trees, finer noise shapes their
    // outline.
    const crown =
      4 +
      9 *
        smoothstep(
          -0.25,
          0.25,
          sample(canopyNoise, right * 1.3, 3) + sample(canopyNoise, right * 0.2, 90) * 0.9,
        );
    const top = row(crown);
    for (let y = Math.floor(top); y < row(0); y++) {
      const altitude = cameraHeight + (view.horizon - y) * metresPerPixel;
      // The lowest three metres are the quay's stone, with foliage above.
      const albedo = altitude < 3 ? stone : leaves;
      const rough =
        altitude < 3 ? 0.8 : 0.75 + sample(canopyNoise, right * 5, altitude * 6) * 1.7 + altitude * 0.03;
      const at = y * view.width + x;
      for (let k = 0; k < 3; k++) {
        const lit =
          albedo[k]! * rough * (atmosphere.sun[k]! * atmosphere.direct * 0.5 + atmosphere.ambient[k]!);
        light[at * 3 + k]! += (mix(lit, atmosphere.haze[k]!, fog) - light[at * 3 + k]!) * clamp(y + 1 - top);
      }
      distance[at] = QUAY_DISTANCE;
    }
  }
  // Matches the brightness at which windows stop glowing.
  if (brightness(atmosphere.ambient) > 0.2) return;
  const size = Math.max(1, Math.round(view.height / 700));
  // Lamps stand 24 to 34 metres apart, converted to pixels.
  for (let x = random() * 20; x < view.width; x += (24 + random() * 10) / metresPerPixel) {
    for (let dot = 0; dot < size * size; dot++) {
      // Lamps hang at 7 metres. Limiting the column stops a dot at the right edge from wrapping
      // into the next row.
      const at =
        (Math.floor(row(7)) + Math.floor(dot / size)) * view.width +
        Math.min(view.width - 1, Math.floor(x) + (dot % size));
      light[at * 3]! += 3.2;
      light[at * 3 + 1]! += 2;
      light[at * 3 + 2]! += 0.95;
    }
  }
}
