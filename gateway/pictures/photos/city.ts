import { clamp, randomNumbers, smoothstep } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import { cloudy, mix, read, type Random } from './textures.ts';
import { brightness, type Colour, type Plate } from './view.ts';

type Building = {
  right: number;
  away: number;
  /** Half of its width and depth, and its height, in metres. */
  wide: number;
  deep: number;
  tall: number;
  cos: number;
  sin: number;
  wall: Colour;
  /** From 0, small windows in a wall, to 1, a front of glass. */
  glass: number;
  /** Share of the windows that are lit after dark. */
  awake: number;
  id: number;
};

export const QUAY = 620;
const FLOOR = 3.7;
const BAY = 3.2;

const walls: readonly Colour[] = [
  [0.5, 0.47, 0.42],
  [0.42, 0.34, 0.27],
  [0.6, 0.59, 0.56],
  [0.33, 0.33, 0.35],
  [0.5, 0.3, 0.21],
  [0.27, 0.31, 0.35],
];

const crowns = cloudy({ seed: 71, size: 512, cells: 32, octaves: 4, gain: 0.6 });

type Row = { away: number; width: readonly [number, number]; height: readonly [number, number]; gap: number };

/** From the far towers to the houses at the water. */
const rows: readonly Row[] = [
  { away: 2300, width: [26, 48], height: [60, 300], gap: 1.5 },
  { away: 1900, width: [24, 46], height: [45, 330], gap: 1.35 },
  { away: 1500, width: [24, 44], height: [35, 240], gap: 1.3 },
  { away: 1150, width: [20, 42], height: [24, 130], gap: 1.2 },
  { away: 880, width: [18, 40], height: [16, 62], gap: 1.12 },
  { away: 700, width: [14, 34], height: [10, 27], gap: 1.08 },
];

function build(random: Random, reach: number): Building[] {
  const turn = (random() - 0.5) * 0.9;
  const centre = 0.1 + random() * 0.14;
  return rows.flatMap(({ away, width, height, gap }) => {
    const buildings: Building[] = [];
    for (let right = -reach * away; right < reach * away;) {
      const wide = mix(...width, random()) / 2;
      const downtown = Math.exp(-(((right / away - centre) / 0.2) ** 2));
      const tall = mix(height[0], height[1], downtown * random() ** 1.3 + 0.1 * random());
      const angle = turn + (random() < 0.2 ? 0.5 : 0);
      const tower: Building = {
        right: right + wide,
        away: away + (random() - 0.5) * 150,
        wide,
        deep: wide * (0.7 + random() * 0.5),
        tall,
        cos: Math.cos(angle),
        sin: Math.sin(angle),
        wall: walls[Math.floor(random() * walls.length)]!,
        glass: tall > 90 && random() < 0.65 ? 0.75 + random() * 0.25 : random() * 0.35,
        awake: 0.12 + random() * 0.4,
        id: Math.floor(random() * 1e6),
      };
      buildings.push(tower);
      // Tall ones step back towards the top, and some carry a mast.
      if (tall > 110 && random() < 0.7) {
        buildings.push({
          ...tower,
          wide: wide * 0.68,
          deep: tower.deep * 0.68,
          tall: tall * (1.08 + random() * 0.12),
        });
        if (random() < 0.5) buildings.push({ ...tower, wide: 0.9, deep: 0.9, tall: tall * 1.4, glass: 0 });
      }
      right += wide * 2 * (gap + random() * 0.25);
    }
    return buildings;
  });
}

export function paintCity(plate: Plate, air: Atmosphere, eye: number, seed: number): void {
  const { view } = plate;
  const random = randomNumbers(seed + 3000);
  const reach = (view.width / 2 / view.focal) * 1.1;
  const buildings = build(random, Math.max(reach, 0.5));
  const paintWall = wallPainter(plate, air, eye);
  for (const building of buildings.toSorted((a, b) => b.away - a.away || a.tall - b.tall)) {
    const radius = Math.hypot(building.wide, building.deep);
    const column = (right: number) => view.width / 2 + (right / (building.away - radius)) * view.focal;
    const first = Math.max(0, Math.floor(column(building.right - radius)) - 4);
    const last = Math.min(view.width - 1, Math.ceil(column(building.right + radius)) + 4);
    for (let x = first; x <= last; x++) paintWall(building, x);
  }
  paintQuay(plate, air, eye, random);
}

/** Finds where the view through one column of the picture meets a building, and paints what it sees there. */
function wallPainter({ view, light, distance }: Plate, air: Atmosphere, eye: number) {
  const [lightRight, , lightAway] = air.toLight;
  const dark = clamp(1 - brightness(air.ambient) * 5);
  const lampGlow: Colour = [1, 0.66, 0.34];
  return (building: Building, x: number): void => {
    const { right, away, wide, deep, tall, cos, sin, wall, glass, awake, id } = building;
    const aside = (x + 0.5 - view.width / 2) / view.focal;
    // The line of sight, seen from the middle of the building and turned with it.
    const startU = -right * cos - away * sin;
    const startV = right * sin - away * cos;
    const stepU = aside * cos + sin;
    const stepV = -aside * sin + cos;
    const enterU = (-Math.sign(stepU) * wide - startU) / stepU;
    const enterV = (-Math.sign(stepV) * deep - startV) / stepV;
    const far = Math.max(enterU, enterV);
    const leave = Math.min(
      (Math.sign(stepU) * wide - startU) / stepU,
      (Math.sign(stepV) * deep - startV) / stepV,
    );
    if (far > leave) return;
    const side = enterU > enterV;
    const along = side ? startV + far * stepV : startU + far * stepU;
    const outRight = side ? -Math.sign(stepU) * cos : Math.sign(stepV) * sin;
    const outAway = side ? -Math.sign(stepU) * sin : -Math.sign(stepV) * cos;
    const direct = clamp(outRight * lightRight + outAway * lightAway) * air.direct;
    const metres = far / view.focal;
    const sharp = clamp(1.9 / metres - 0.35);
    const veil = 1 - Math.exp(-far / (air.sight * 0.6));
    const top = view.horizon - ((tall - eye) / far) * view.focal;
    const foot = Math.min(view.horizon + (eye / far) * view.focal, view.height);
    const bay = Math.floor(along / BAY);
    const inBay = along / BAY - bay;
    for (let y = Math.max(0, Math.floor(top)); y < foot; y++) {
      const altitude = eye + ((view.horizon - y) / view.focal) * far;
      const floor = Math.floor(altitude / FLOOR);
      const inFloor = altitude / FLOOR - floor;
      const hash = Math.imul((id + floor * 7349) ^ (bay * 91193), 2654435761) >>> 8;
      const chance = (hash & 1023) / 1023;
      const isPane = inBay > 0.32 - glass * 0.24 && inFloor > 0.34 - glass * 0.2 && altitude < tall - 2;
      const pane = mix(0.42 + glass * 0.4, isPane ? 1 : 0, sharp);
      const shine = 0.35 + 0.5 * clamp(altitude / 260) + (chance - 0.5) * 0.14 * sharp;
      const litWindow = dark * pane * (chance < awake ? 0.35 + ((hash >> 10) & 255) / 300 : 0.012);
      const share = clamp(y + 1 - top);
      const at = y * view.width + x;
      for (let k = 0; k < 3; k++) {
        const stone =
          wall[k]! * (air.lamp[k]! * direct + air.ambient[k]! * (0.5 + 0.4 * clamp(altitude / 60)));
        const mirror =
          mix(air.horizon[k]!, air.middle[k]!, shine) * mix(0.32, 0.62, glass) + air.lamp[k]! * direct * 0.08;
        const front = mix(stone, mirror, pane) + litWindow * lampGlow[k]! * 0.7;
        light[at * 3 + k]! += (mix(front, air.air[k]!, veil) - light[at * 3 + k]!) * share;
      }
      distance[at] = far;
    }
  };
}

/** A promenade with trees, and lamps after dark. */
function paintQuay({ view, light, distance }: Plate, air: Atmosphere, eye: number, random: Random): void {
  const row = (altitude: number) => view.horizon - ((altitude - eye) / QUAY) * view.focal;
  const metres = QUAY / view.focal;
  const stone: Colour = [0.3, 0.28, 0.25];
  const leaves: Colour = air.whiteGround ? [0.5, 0.52, 0.55] : [0.05, 0.08, 0.028];
  const veil = 1 - Math.exp(-QUAY / (air.sight * 0.6));
  for (let x = 0; x < view.width; x++) {
    const right = (x - view.width / 2) * metres;
    const crown =
      4 + 9 * smoothstep(-0.25, 0.25, read(crowns, right * 1.3, 3) + read(crowns, right * 0.2, 90) * 0.9);
    const top = row(crown);
    for (let y = Math.floor(top); y < row(0); y++) {
      const altitude = eye + (view.horizon - y) * metres;
      const own = altitude < 3 ? stone : leaves;
      const rough = altitude < 3 ? 0.8 : 0.75 + read(crowns, right * 5, altitude * 6) * 1.7 + altitude * 0.03;
      const at = y * view.width + x;
      for (let k = 0; k < 3; k++) {
        const lit = own[k]! * rough * (air.lamp[k]! * air.direct * 0.5 + air.ambient[k]!);
        light[at * 3 + k]! += (mix(lit, air.air[k]!, veil) - light[at * 3 + k]!) * clamp(y + 1 - top);
      }
      distance[at] = QUAY;
    }
  }
  if (brightness(air.ambient) > 0.2) return;
  const size = Math.max(1, Math.round(view.height / 700));
  for (let x = random() * 20; x < view.width; x += (24 + random() * 10) / metres) {
    for (let dot = 0; dot < size * size; dot++) {
      const at =
        (Math.floor(row(7)) + Math.floor(dot / size)) * view.width +
        Math.min(view.width - 1, Math.floor(x) + (dot % size));
      light[at * 3]! += 3.2;
      light[at * 3 + 1]! += 2;
      light[at * 3 + 2]! += 0.95;
    }
  }
}
