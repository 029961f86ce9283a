import { clamp, smoothstep } from '../../gateway/model/math.ts';
import { createRandom } from '../../gateway/model/noise.ts';
import { type Landmark, oldCraters, plains, rayCraters } from './landmarks.ts';
import type { Surface } from './light.ts';
import { roughness } from './noise.ts';
import { distance, dot, normalize, type Vector } from './vector.ts';

type Spot = { center: Vector; radius: number };

const MOON_RADIUS_KM = 1737;

/** On a ball of radius 1: x to the right, y down, z towards the eye. */
function spotOf([latitude, longitude, width]: Landmark): Spot {
  const [lat, long] = [(latitude * Math.PI) / 180, (longitude * Math.PI) / 180];
  const center: Vector = [Math.cos(lat) * Math.sin(long), -Math.sin(lat), Math.cos(lat) * Math.cos(long)];
  return { center, radius: width / 2 / MOON_RADIUS_KM };
}

/** Many small craters and few large ones, all over the near side. */
function scatterCraters(count: number): Spot[] {
  const random = createRandom(41);
  return Array.from({ length: count }, () => {
    const [y, turn] = [random() * 2 - 1, random() * Math.PI];
    const width = Math.sqrt(1 - y * y);
    const center: Vector = [width * Math.cos(turn), y, width * Math.sin(turn)];
    return { center, radius: 0.005 + 0.04 * random() ** 12 };
  });
}

const plainSpots = plains.map(spotOf);
const raySpots = rayCraters.map(spotOf);

const shift = (point: Vector, by: number, frequency: number): Vector => [
  point[0] + by * roughness(point, frequency, 5),
  point[1] + by * roughness([point[1], point[2], point[0]], frequency, 5),
  point[2],
];

/** How much of a dark plain a place is, from 0 to 1. Neighbours flow together, and their coasts are torn. */
function plainness(point: Vector): number {
  const place = shift(point, 0.22, 3.4);
  let lava = 0;
  for (const { center, radius } of plainSpots)
    lava += Math.exp(2.4 * (1 - (distance(place, center) / radius) ** 2));
  return smoothstep(0.7, 2.1, lava);
}

/** The bright dust around the young craters, thrown out in rays. */
function dust(point: Vector): number {
  let sum = 0;
  for (const { center, radius } of raySpots) {
    const away = distance(point, center) / radius;
    if (away > 34) continue;
    const direction = normalize([point[0] - center[0], point[1] - center[1], point[2] - center[2]]);
    const ray = smoothstep(0.05, 0.5, roughness(direction, 4.5, 2) + 0.16);
    sum += 0.4 * Math.exp(-away / 2) + 0.34 * ray * Math.exp(-away / 9);
  }
  return Math.min(sum, 0.6);
}

/** The height of a crater's floor, wall and surroundings, by the distance from its middle in radii. */
function craterHeight(away: number): number {
  const bowl = away < 1 ? (away ** 4 - 1) * 0.9 : 0;
  const rim = Math.exp(-(((away - 1) / 0.18) ** 2)) * 0.55;
  return bowl + rim;
}

export function drawSurface(size: number): Surface {
  const albedo = new Float32Array(size * size);
  const height = new Float32Array(size * size);
  const half = size / 2;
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
      const plain = plainness(point);
      const highland = 0.78 + 0.2 * roughness(point, 11, 5);
      const sea = 0.42 + 0.2 * roughness(point, 2.6, 6);
      albedo[index] = highland + (sea - highland) * plain + dust(point) * (0.42 - 0.12 * plain);
      height[index] = roughness(point, 9, 6) * (0.014 - 0.011 * plain);
    }

  const craters = [...oldCraters.map(spotOf), ...raySpots, ...scatterCraters(3500)];
  for (const { center, radius: width } of craters) {
    const reach = width * 1.6 * radius;
    const [middleX, middleY] = [center[0] * radius + half, center[1] * radius + half];
    for (let row = Math.floor(middleY - reach); row <= middleY + reach; row += 1)
      for (let column = Math.floor(middleX - reach); column <= middleX + reach; column += 1) {
        const point = pointAt(column, row);
        if (!point || dot(point, center) < 0) continue;
        const index = row * size + column;
        // Lava has filled most craters of the plains.
        const depth = clamp((albedo[index]! - 0.4) / 0.3, 0.25, 1);
        height[index]! += craterHeight(distance(point, center) / width) * width * 0.1 * depth;
      }
  }
  return { size, radius, albedo, height };
}
