import { clamp, randomNumbers, smoothstep } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import { billows, cloudy, mix, read, readVolume } from './textures.ts';
import { directionAt, type Colour, type Plate, type Vector, type View } from './view.ts';

const billow = billows(3, 64, 4, 3);
const weatherMap = cloudy({ seed: 9, size: 512, cells: 4, octaves: 7, gain: 0.55 });
const wisps = cloudy({ seed: 19, size: 512, cells: 4, octaves: 8, gain: 0.6 });

/** Clouds are soft: they are worked out for one pixel in nine, and read smoothly between. */
const COARSE = 3;
const STEPS = 34;
/** The earth is drawn smaller than it is, so that the clouds come down to the horizon sooner. */
const EARTH_RADIUS = 1.2e6;

export function paintSky({ view, light }: Plate, air: Atmosphere, seed: number): void {
  const { width } = view;
  const rows = Math.ceil(view.horizon);
  const toLamp = directionAt(view, air.lampAt[0] * width, air.lampAt[1] * view.height);
  const clouds = marchClouds(view, air, toLamp, seed);
  const stride = clouds.width * 4;
  const { zenith, middle, horizon, glow, lamp } = air;
  for (let y = 0; y < rows; y++) {
    const rise = (view.horizon - y) / view.focal;
    for (let x = 0; x < width; x++) {
      const aside = (x - width / 2) / view.focal;
      const away = 1 / Math.sqrt(1 + aside * aside + rise * rise);
      const right = aside * away;
      const up = rise * away;
      const toward = clamp(right * toLamp[0] + up * toLamp[1] + away * toLamp[2]);
      const height = 1 - Math.exp(-up * 5);
      const lower = smoothstep(0, 0.55, height);
      const upper = smoothstep(0.35, 1, height);
      const near = toward ** 8;
      const halo = near * 0.16 + toward ** 50 * 0.3 + (toward > 0.97 ? lampHalo(toward, air.disc) : 0);
      const veil =
        air.veil * wispAt(right / (up + 0.16), away / (up + 0.16), seed) * smoothstep(0.02, 0.2, up);
      const from = Math.floor(y / COARSE) * stride + Math.floor(x / COARSE) * 4;
      const u = (x % COARSE) / COARSE;
      const v = (y % COARSE) / COARSE;
      const at = (y * width + x) * 3;
      const open = between(clouds.data, from + 3, stride, u, v);
      for (let k = 0; k < 3; k++) {
        const blue = mix(mix(horizon[k]!, middle[k]!, lower), zenith[k]!, upper) + glow[k]! * halo;
        const behind = mix(blue, blue * 0.5 + lamp[k]! * 0.32 + glow[k]! * near * 0.3, veil);
        light[at + k] = behind * open + between(clouds.data, from + k, stride, u, v);
      }
    }
  }
  // Beyond the farthest land there is only haze.
  for (let at = rows * width * 3; at < light.length; at++) light[at] = air.air[at % 3]!;
  if (air.stars > 0) scatterStars({ view, light }, air.stars, clouds, seed);
}

const lampHalo = (toward: number, disc: number): number => toward ** 400 * 0.9 + disc * toward ** 12000;

const between = (data: Float32Array, at: number, stride: number, u: number, v: number): number =>
  mix(mix(data[at]!, data[at + 4]!, u), mix(data[at + stride]!, data[at + stride + 4]!, u), v);

/** Thin ice clouds, combed by the wind high up. */
function wispAt(x: number, z: number, seed: number): number {
  const bend = read(weatherMap, x * 30 + seed * 91, z * 30);
  const wisp = read(wisps, x * 22 + z * 9 + bend * 26 + seed * 57, z * 62 - x * 20 + bend * 30);
  return smoothstep(-0.02, 0.5, wisp + bend * 0.5);
}

type CloudLayer = { width: number; data: Float32Array };

/** Follows a ray for each coarse pixel through the layer of clouds. Each gets the light it sends on, and how much it lets through. */
function marchClouds(view: View, air: Atmosphere, toLamp: Vector, seed: number): CloudLayer {
  const { deck, lamp, ambient, horizon } = air;
  const width = Math.ceil(view.width / COARSE) + 2;
  const height = Math.ceil(view.horizon / COARSE) + 2;
  const data = new Float32Array(width * height * 4);
  const density = densityOf(air, seed);
  const random = randomNumbers(seed);
  const reach = (up: number, altitude: number) =>
    EARTH_RADIUS * (Math.sqrt(up * up + (2 * altitude) / EARTH_RADIUS) - up);
  const lampHeight = Math.max(toLamp[1], 0.3);
  for (let row = 0; row < height; row++) {
    for (let column = 0; column < width; column++) {
      const y = Math.min(row * COARSE, view.horizon - 1);
      const [right, up, away] = directionAt(view, column * COARSE, y);
      const start = reach(up, deck.base);
      const pace = (reach(up, deck.base + deck.thickness) - start) / STEPS;
      const toward = right * toLamp[0] + up * toLamp[1] + away * toLamp[2];
      // Drops throw most light onward: clouds near the lamp have bright rims.
      const onward = 0.62 + 0.07 / (1.49 - 1.4 * toward) ** 1.5;
      let through = 1;
      let direct = 0;
      let soft = 0;
      let distance = 0;
      let along = start + pace * random();
      for (let step = 0; step < STEPS && through > 0.02; step++, along += pace) {
        const x = right * along;
        const z = away * along;
        const altitude = up * along + (along * along) / (2 * EARTH_RADIUS);
        const here = density(x, altitude, z, true);
        if (here <= 0) continue;
        let above = 0;
        for (let k = 0, reachUp = 55; k < 4; k++, reachUp *= 1.9) {
          above +=
            reachUp *
            density(x + toLamp[0] * reachUp, altitude + lampHeight * reachUp, z + toLamp[2] * reachUp, false);
        }
        const share = through * (1 - Math.exp(-here * pace * 0.0028));
        direct += share * (0.72 * Math.exp(-above * 0.0011) + 0.28 * Math.exp(-above * 0.00022)) * onward;
        soft += share * (0.42 + (0.58 * (altitude - deck.base)) / deck.thickness);
        distance += share * along;
        through -= share;
      }
      const covered = 1 - through;
      const haze = covered > 0 ? 1 - Math.exp(-distance / covered / (air.sight * 1.3)) : 0;
      const at = (row * width + column) * 4;
      for (let k = 0; k < 3; k++) {
        data[at + k] = mix(lamp[k]! * direct + ambient[k]! * soft, horizon[k]! * covered, haze);
      }
      data[at + 3] = through;
    }
  }
  return { width, data };
}

type Density = (x: number, altitude: number, z: number, fine: boolean) => number;

function densityOf({ deck }: Atmosphere, seed: number): Density {
  const grain = 64 / deck.pattern;
  const shiftX = (seed * 7717) % 50021;
  const shiftZ = (seed * 3331) % 50021;
  return (x, altitude, z, fine) => {
    const height = (altitude - deck.base) / deck.thickness;
    if (height <= 0 || height >= 1) return 0;
    const cover = deck.cover + read(weatherMap, x * 0.02 + shiftX, z * 0.02 + shiftZ) * deck.patches;
    const shape = readVolume(billow, x * grain + shiftX, altitude * grain * 1.1, z * grain + shiftZ);
    let body = (shape + cover - 1 - 0.45 * height) * 2.2;
    if (body <= 0) return 0;
    if (fine) {
      const lumps = readVolume(billow, x * grain * 3.7, altitude * grain * 3.7, z * grain * 3.7);
      const wool = readVolume(billow, x * grain * 12.3, altitude * grain * 12.3, z * grain * 12.3);
      body -= (1 - lumps * 0.62 - wool * 0.38) * 0.85 * (1 - clamp(body));
      if (body <= 0) return 0;
    }
    return body * smoothstep(0, 0.08, height) * smoothstep(1, 0.5, height) * deck.density;
  };
}

const starColours: readonly Colour[] = [
  [1, 0.93, 0.82],
  [0.86, 0.92, 1],
  [1, 1, 1],
];

function scatterStars(
  { view, light }: Pick<Plate, 'view' | 'light'>,
  strength: number,
  clouds: CloudLayer,
  seed: number,
): void {
  const random = randomNumbers(seed + 400);
  const count = view.width * 1.1;
  for (let i = 0; i < count; i++) {
    const x = Math.floor(random() * (view.width - 1));
    const y = Math.floor(random() ** 1.25 * (view.horizon - 2));
    const colour = starColours[i % starColours.length]!;
    const open = clouds.data[(Math.floor(y / COARSE) * clouds.width + Math.floor(x / COARSE)) * 4 + 3]!;
    const star = strength * open ** 3 * (0.04 + random() ** 9 * 0.9) * (1 - (y / view.horizon) ** 3);
    for (let k = 0; k < 3; k++) {
      const at = (y * view.width + x) * 3 + k;
      light[at]! += star * colour[k]!;
      light[at + 3]! += star * colour[k]! * 0.35;
      light[at + view.width * 3]! += star * colour[k]! * 0.35;
    }
  }
}
