/*
 * Paints the sky: a colour gradient with sun halo and cirrus, seen through a cloud deck. The
 * clouds are ray-marched first into a small layer that holds their light and the share of
 * background they let through, and `paintSky` then interpolates that layer for each pixel. Stars
 * come last, because they are added to the finished sky and need the clouds' transmittance. The
 * noise maps are built once on import and shared between pictures; the seed shifts where they are
 * sampled and drives the random draws.
 */
import { clamp, mix, smoothstep } from '../../model/math.ts';
import { createRandom } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import { directionAt, type Colour, type FrameBuffer, type Vector, type View } from './frame-buffer.ts';
import { worleyNoise, fractalNoise, sample, sampleVolume } from './textures.ts';

const cloudNoise = worleyNoise(3, 64, 4, 3);
const weatherMap = fractalNoise({ seed: 9, size: 512, cells: 4, octaves: 7, gain: 0.55 });
const cirrusNoise = fractalNoise({ seed: 19, size: 512, cells: 4, octaves: 8, gain: 0.6 });

/** Clouds are soft, so they are rendered at a third of the resolution and interpolated. */
const CLOUD_DOWNSCALE = 3;
const MARCH_STEPS = 34;
/** Smaller than the real one, so that the cloud deck curves down to the horizon sooner. */
const EARTH_RADIUS = 1.2e6;

export function paintSky({ view, light }: FrameBuffer, atmosphere: Atmosphere, seed: number): void {
  const { width } = view;
  const rows = Math.ceil(view.horizon);
  const toSun = directionAt(view, atmosphere.sunAt[0] * width, atmosphere.sunAt[1] * view.height);
  const clouds = marchClouds(view, atmosphere, toSun, seed);
  const stride = clouds.width * 4;
  const { zenith, middle, horizon, glow, sun } = atmosphere;
  for (let y = 0; y < rows; y++) {
    const rise = (view.horizon - y) / view.focal;
    for (let x = 0; x < width; x++) {
      const aside = (x - width / 2) / view.focal;
      // Scales the ray (aside, rise, 1) to length 1, so that the dot product with `toSun` is a
      // cosine.
      const away = 1 / Math.sqrt(1 + aside * aside + rise * rise);
      const right = aside * away;
      const up = rise * away;
      const cosToSun = clamp(right * toSun[0] + up * toSun[1] + away * toSun[2]);
      // Packs the gradient towards the horizon: an `up` of only 0.14 is already halfway.
      const height = 1 - Math.exp(-up * 5);
      const lower = smoothstep(0, 0.55, height);
      const upper = smoothstep(0.35, 1, height);
      const near = cosToSun ** 8;
      // The narrow part is skipped beyond 14 degrees from the sun. At a cosine of 0.97 its 400th
      // power is about 0.000005, so no edge shows.
      const halo =
        near * 0.16 + cosToSun ** 50 * 0.3 + (cosToSun > 0.97 ? sunHalo(cosToSun, atmosphere.disc) : 0);
      // Dividing by `up` projects the ray onto a flat layer overhead. The added 0.16 keeps the
      // coordinates finite at the horizon, where the cirrus fades out anyway.
      const cirrus =
        atmosphere.cirrus *
        cirrusAt(right / (up + 0.16), away / (up + 0.16), seed) *
        smoothstep(0.02, 0.2, up);
      // Index of the cloud texel at the upper left, with four floats per texel. For x = 7 that is
      // column 2, and `u` is 1/3 of the way to column 3.
      const from = Math.floor(y / CLOUD_DOWNSCALE) * stride + Math.floor(x / CLOUD_DOWNSCALE) * 4;
      const u = (x % CLOUD_DOWNSCALE) / CLOUD_DOWNSCALE;
      const v = (y % CLOUD_DOWNSCALE) / CLOUD_DOWNSCALE;
      const at = (y * width + x) * 3;
      const transmittance = bilinear(clouds.data, from + 3, stride, u, v);
      for (let k = 0; k < 3; k++) {
        const blue = mix(mix(horizon[k]!, middle[k]!, lower), zenith[k]!, upper) + glow[k]! * halo;
        const behind = mix(blue, blue * 0.5 + sun[k]! * 0.32 + glow[k]! * near * 0.3, cirrus);
        // The cloud light is already weighted by its coverage, so it is added and not mixed in.
        light[at + k] = behind * transmittance + bilinear(clouds.data, from + k, stride, u, v);
      }
    }
  }
  // Beyond the farthest land there is only haze.
  for (let at = rows * width * 3; at < light.length; at++) light[at] = atmosphere.haze[at % 3]!;
  if (atmosphere.stars > 0) scatterStars({ view, light }, atmosphere.stars, clouds, seed);
}

/**
 * The wide glow falls to half at 3.4 degrees from the sun's centre, the disc at 0.6 degrees.
 */
const sunHalo = (cosToSun: number, disc: number): number => cosToSun ** 400 * 0.9 + disc * cosToSun ** 12000;

const bilinear = (data: Float32Array, at: number, stride: number, u: number, v: number): number =>
  mix(mix(data[at]!, data[at + 4]!, u), mix(data[at + stride]!, data[at + stride + 4]!, u), v);

/** Noise stretched in one direction, like wind-blown streaks. */
function cirrusAt(x: number, z: number, seed: number): number {
  // The first sample displaces the second one, which bends the streaks.
  const warp = sample(weatherMap, x * 30 + seed * 91, z * 30);
  const wisp = sample(cirrusNoise, x * 22 + z * 9 + warp * 26 + seed * 57, z * 62 - x * 20 + warp * 30);
  return smoothstep(-0.02, 0.5, wisp + warp * 0.5);
}

type CloudLayer = { width: number; data: Float32Array };

/** Ray-marches the cloud deck. Each texel holds the scattered light (RGB) and the transmittance. */
function marchClouds(view: View, atmosphere: Atmosphere, toSun: Vector, seed: number): CloudLayer {
  const { deck, sun, ambient, horizon } = atmosphere;
  // The spare columns, like the spare rows below, give the interpolation a right and a lower
  // neighbour at the edges.
  const width = Math.ceil(view.width / CLOUD_DOWNSCALE) + 2;
  const height = Math.ceil(view.horizon / CLOUD_DOWNSCALE) + 2;
  const data = new Float32Array(width * height * 4);
  const density = densityOf(atmosphere, seed);
  const random = createRandom(seed);
  // Distance along a ray to an altitude above the curved ground, the inverse of the `altitude`
  // formula in the march. Straight up, 1000 m are about 1000 m away; level with the horizon they
  // are 49 km, where a flat deck would have no end.
  const distanceTo = (up: number, altitude: number) =>
    EARTH_RADIUS * (Math.sqrt(up * up + (2 * altitude) / EARTH_RADIUS) - up);
  // With a low sun the light samples would run sideways through the deck. The minimum keeps them
  // climbing out of it.
  const sunHeight = Math.max(toSun[1], 0.3);
  for (let row = 0; row < height; row++) {
    for (let column = 0; column < width; column++) {
      // The spare rows would look below the horizon, so they repeat the view just above it.
      const y = Math.min(row * CLOUD_DOWNSCALE, view.horizon - 1);
      const [right, up, away] = directionAt(view, column * CLOUD_DOWNSCALE, y);
      const start = distanceTo(up, deck.base);
      const stepLength = (distanceTo(up, deck.base + deck.thickness) - start) / MARCH_STEPS;
      const cosToSun = right * toSun[0] + up * toSun[1] + away * toSun[2];
      // Forward scattering (Henyey-Greenstein) gives clouds near the sun bright rims.
      const phase = 0.62 + 0.07 / (1.49 - 1.4 * cosToSun) ** 1.5;
      let transmittance = 1;
      let direct = 0;
      let indirect = 0;
      let distance = 0;
      // A random start within the first step turns the bands that even steps would leave into fine
      // noise.
      let along = start + stepLength * random();
      // Once 2% or less gets through, farther cloud would hardly show, so the march stops early.
      for (let step = 0; step < MARCH_STEPS && transmittance > 0.02; step++, along += stepLength) {
        const x = right * along;
        const z = away * along;
        const altitude = up * along + (along * along) / (2 * EARTH_RADIUS);
        const here = density(x, altitude, z, true);
        if (here <= 0) continue;
        let opticalDepth = 0;
        // Four samples towards the sun, 55, 104.5, 199 and 377 m from the point. Each is weighted
        // by its reach, and fine detail is left out to save lookups.
        for (let k = 0, reachUp = 55; k < 4; k++, reachUp *= 1.9) {
          opticalDepth +=
            reachUp *
            density(x + toSun[0] * reachUp, altitude + sunHeight * reachUp, z + toSun[2] * reachUp, false);
        }
        // The share of the remaining light that this step takes. Subtracting it below keeps the
        // transmittance between 0 and 1.
        const absorbed = transmittance * (1 - Math.exp(-here * stepLength * 0.0028));
        direct +=
          absorbed *
          (0.72 * Math.exp(-opticalDepth * 0.0011) + 0.28 * Math.exp(-opticalDepth * 0.00022)) *
          phase;
        // Light from the sky grows from 0.42 at the base of the deck to 1 at its top.
        indirect += absorbed * (0.42 + (0.58 * (altitude - deck.base)) / deck.thickness);
        distance += absorbed * along;
        transmittance -= absorbed;
      }
      const covered = 1 - transmittance;
      // `distance / covered` is the mean distance of the visible cloud. A ray that met none would
      // divide by zero.
      const haze = covered > 0 ? 1 - Math.exp(-distance / covered / (atmosphere.visibility * 1.3)) : 0;
      const at = (row * width + column) * 4;
      for (let k = 0; k < 3; k++) {
        // The horizon colour is scaled by the coverage as well, so a clear texel adds no haze of
        // its own.
        data[at + k] = mix(sun[k]! * direct + ambient[k]! * indirect, horizon[k]! * covered, haze);
      }
      data[at + 3] = transmittance;
    }
  }
  return { width, data };
}

type Density = (x: number, altitude: number, z: number, withDetail: boolean) => number;

function densityOf({ deck }: Atmosphere, seed: number): Density {
  const texelsPerMetre = 64 / deck.pattern;
  const shiftX = (seed * 7717) % 50021;
  const shiftZ = (seed * 3331) % 50021;
  return (x, altitude, z, withDetail) => {
    const height = (altitude - deck.base) / deck.thickness;
    if (height <= 0 || height >= 1) return 0;
    // The weather map varies the cover from place to place, which leaves gaps between groups of
    // clouds.
    const cover = deck.cover + sample(weatherMap, x * 0.02 + shiftX, z * 0.02 + shiftZ) * deck.patches;
    const shape = sampleVolume(
      cloudNoise,
      x * texelsPerMetre + shiftX,
      altitude * texelsPerMetre * 1.1,
      z * texelsPerMetre + shiftZ,
    );
    // The height term demands a stronger shape higher up, so clouds narrow towards their tops.
    let body = (shape + cover - 1 - 0.45 * height) * 2.2;
    if (body <= 0) return 0;
    if (withDetail) {
      const detail = sampleVolume(
        cloudNoise,
        x * texelsPerMetre * 3.7,
        altitude * texelsPerMetre * 3.7,
        z * texelsPerMetre * 3.7,
      );
      const fineDetail = sampleVolume(
        cloudNoise,
        x * texelsPerMetre * 12.3,
        altitude * texelsPerMetre * 12.3,
        z * texelsPerMetre * 12.3,
      );
      // Detail eats into thin parts only: where the body is 1 or more nothing is removed, at 0.2
      // up to 0.68.
      body -= (1 - detail * 0.62 - fineDetail * 0.38) * 0.85 * (1 - clamp(body));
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
  { view, light }: Pick<FrameBuffer, 'view' | 'light'>,
  strength: number,
  clouds: CloudLayer,
  seed: number,
): void {
  const random = createRandom(seed + 400);
  const count = view.width * 1.1;
  for (let i = 0; i < count; i++) {
    // The margins leave room for the light that each star spills onto its right and lower
    // neighbours.
    const x = Math.floor(random() * (view.width - 1));
    const y = Math.floor(random() ** 1.25 * (view.horizon - 2));
    const colour = starColours[i % starColours.length]!;
    const transmittance =
      clouds.data[
        (Math.floor(y / CLOUD_DOWNSCALE) * clouds.width + Math.floor(x / CLOUD_DOWNSCALE)) * 4 + 3
      ]!;
    // Cubing makes even thin cloud hide stars: half the transmittance leaves an eighth of the
    // light. The 9th power makes bright stars rare.
    const star = strength * transmittance ** 3 * (0.04 + random() ** 9 * 0.9) * (1 - (y / view.horizon) ** 3);
    for (let k = 0; k < 3; k++) {
      const at = (y * view.width + x) * 3 + k;
      light[at]! += star * colour[k]!;
      light[at + 3]! += star * colour[k]! * 0.35;
      light[at + view.width * 3]! += star * colour[k]! * 0.35;
    }
  }
}
