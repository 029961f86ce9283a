/*
 * Builds the moon's near side as two square maps, brightness and height, from landmark tables and
 * noise. A first pass works out, for each pixel of the disc, how much mare covers it, its
 * brightness with the crater rays, and a rough base relief. A second pass adds crater profiles to
 * that relief. It reads the finished brightness to tell mare from highland, so the passes can't be
 * swapped. Positions are points on a unit sphere, and spot sizes are in radii of the moon.
 */
import { clamp, smoothstep } from '../../gateway/model/math.ts';
import { createRandom } from '../../gateway/model/noise.ts';
import { type Landmark, oldCraters, maria, rayCraters } from './landmarks.ts';
import { fractalNoise } from './noise.ts';
import type { Surface } from './shading.ts';
import { distance, dot, normalize, type Vector } from './vector.ts';

type Spot = { center: Vector; radius: number };

const MOON_RADIUS_KM = 1737;

/** On the unit sphere: x to the right, y down, z towards the viewer. */
function spotOf([latitude, longitude, width]: Landmark): Spot {
  const [lat, long] = [(latitude * Math.PI) / 180, (longitude * Math.PI) / 180];
  const center: Vector = [Math.cos(lat) * Math.sin(long), -Math.sin(lat), Math.cos(lat) * Math.cos(long)];
  // The width is a diameter in kilometres: 347.4 km becomes a radius of 0.1.
  return { center, radius: width / 2 / MOON_RADIUS_KM };
}

/** Many small craters and few large ones, all over the near side. */
function scatterCraters(count: number): Spot[] {
  const random = createRandom(41);
  return Array.from({ length: count }, () => {
    // Even steps in y cover equal areas of a sphere, so the craters don't crowd at the poles. Half
    // a turn keeps z from going negative.
    const [y, angle] = [random() * 2 - 1, random() * Math.PI];
    const width = Math.sqrt(1 - y * y);
    const center: Vector = [width * Math.cos(angle), y, width * Math.sin(angle)];
    // The high power makes large craters rare: a draw of 0.5 adds almost nothing to 0.005, and 0.9
    // gives about 0.016.
    return { center, radius: 0.005 + 0.04 * random() ** 12 };
  });
}

const mareSpots = maria.map(spotOf);
const raySpots = rayCraters.map(spotOf);

const warp = (point: Vector, by: number, frequency: number): Vector => [
  point[0] + by * fractalNoise(point, frequency, 5),
  point[1] + by * fractalNoise([point[1], point[2], point[0]], frequency, 5),
  point[2],
];

/** From 0 (highland) to 1 (mare). Neighbouring maria merge like metaballs, and noise roughens their edges. */
function mareCoverage(point: Vector): number {
  const warped = warp(point, 0.22, 3.4);
  let lava = 0;
  // A mare adds 1 at its own edge, which is low in the range below. Where two edges meet, the sum
  // of 2 is almost at its top, so the gap fills with lava.
  for (const { center, radius } of mareSpots)
    lava += Math.exp(2.4 * (1 - (distance(warped, center) / radius) ** 2));
  return smoothstep(0.7, 2.1, lava);
}

/** The brightness that the rays of the young craters add. */
function ejecta(point: Vector): number {
  let sum = 0;
  for (const { center, radius } of raySpots) {
    const radii = distance(point, center) / radius;
    if (radii > 34) continue;
    // The noise depends on the direction alone, so its bright patches stretch into rays.
    const direction = normalize([point[0] - center[0], point[1] - center[1], point[2] - center[2]]);
    const ray = smoothstep(0.05, 0.5, fractalNoise(direction, 4.5, 2) + 0.16);
    sum += 0.4 * Math.exp(-radii / 2) + 0.34 * ray * Math.exp(-radii / 9);
  }
  return Math.min(sum, 0.6);
}

/** The height profile of a crater, by the distance from its centre in radii. */
function craterHeight(radii: number): number {
  const bowl = radii < 1 ? (radii ** 4 - 1) * 0.9 : 0;
  const rim = Math.exp(-(((radii - 1) / 0.18) ** 2)) * 0.55;
  return bowl + rim;
}

export function drawSurface(size: number): Surface {
  const albedo = new Float32Array(size * size);
  const height = new Float32Array(size * size);
  const half = size / 2;
  // The margin of two pixels gives every pixel of the disc neighbours inside the map, which the
  // shading needs for its slopes.
  const radius = half - 2;
  const pointAt = (column: number, row: number): Vector | undefined => {
    const [x, y] = [(column + 0.5 - half) / radius, (row + 0.5 - half) / radius];
    const rest = 1 - x * x - y * y;
    return rest > 0 ? [x, y, Math.sqrt(rest)] : undefined;
  };

  for (let row = 0; row < size; row += 1)
    for (let column = 0; column < size; column += 1) {
      const point = pointAt(column, row);
      if (!point) continue;
      const index = row * size + column;
      const mare = mareCoverage(point);
      const highlandAlbedo = 0.78 + 0.2 * fractalNoise(point, 11, 5);
      const mareAlbedo = 0.42 + 0.2 * fractalNoise(point, 2.6, 6);
      albedo[index] =
        highlandAlbedo + (mareAlbedo - highlandAlbedo) * mare + ejecta(point) * (0.42 - 0.12 * mare);
      height[index] = fractalNoise(point, 9, 6) * (0.014 - 0.011 * mare);
    }

  const craters = [...oldCraters.map(spotOf), ...raySpots, ...scatterCraters(3500)];
  for (const { center, radius: width } of craters) {
    const reach = width * 1.6 * radius;
    const [centerX, centerY] = [center[0] * radius + half, center[1] * radius + half];
    // The box may extend past the map. pointAt rejects such pixels before they become an index.
    for (let row = Math.floor(centerY - reach); row <= centerY + reach; row += 1)
      for (let column = Math.floor(centerX - reach); column <= centerX + reach; column += 1) {
        const point = pointAt(column, row);
        if (!point || dot(point, center) < 0) continue;
        const index = row * size + column;
        // Lava has filled most craters of the maria.
        const depth = clamp((albedo[index]! - 0.4) / 0.3, 0.25, 1);
        // The profile scales with the crater: at a radius of 0.05 and full depth the rim adds
        // 0.00275.
        height[index]! += craterHeight(distance(point, center) / width) * width * 0.1 * depth;
      }
  }
  return { size, radius, albedo, height };
}
