import { cityMapping } from 'city-timezones';
import sharp from 'sharp';
import { clamp, randomNumbers } from '../../model/noise.ts';
import { latitudeAt, longitudeAt, worldSize, xOf, yOf } from './mercator.ts';
import { cachedOutlines, pathOn, waters, type Outlines } from './outlines.ts';

type Town = { name: string; latitude: number; longitude: number; population: number };

/** The largest first. */
export const towns: readonly Town[] = cityMapping
  .filter(({ pop }) => pop > 10_000)
  .map(({ city, lat, lng, pop }) => ({ name: city, latitude: lat, longitude: lng, population: pop }))
  .toSorted((a, b) => b.population - a.population);

const SEA_ZOOM = 4;

/** Tells whether a place lies in the water, to some ten kilometres. */
async function seaTest(): Promise<(longitude: number, latitude: number) => boolean> {
  const size = worldSize(SEA_ZOOM);
  const path = pathOn(await waters(), { left: 0, top: 0, width: size, height: size, zoom: SEA_ZOOM }, 4);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}"><path d="${path}" fill="#fff" fill-rule="evenodd"/></svg>`;
  const pixels = await sharp(Buffer.from(svg), { unlimited: true }).extractChannel(3).raw().toBuffer();
  return (longitude, latitude) =>
    pixels[Math.floor(yOf(latitude, SEA_ZOOM)) * size + Math.floor(xOf(longitude, SEA_ZOOM))]! > 127;
}

/** Kilometres, for places that are not far from each other. */
const between = (a: Town, b: Town): number =>
  Math.hypot(
    a.latitude - b.latitude,
    (a.longitude - b.longitude) * Math.cos(((a.latitude + b.latitude) * Math.PI) / 360),
  ) * 111;

const LONGEST_ROAD = 420;

/** Two towns have a road if no third one lies nearer to both. */
const roadsBetween = (all: readonly Town[]): [Town, Town][] =>
  all.flatMap((town, index) => {
    const near = all
      .map((other, position) => ({ other, position, distance: between(town, other) }))
      .filter(({ position, distance }) => position !== index && distance < LONGEST_ROAD);
    return near
      .filter(
        ({ other, position, distance }) =>
          position > index &&
          !near.some((third) => third.distance < distance && between(third.other, other) < distance),
      )
      .map(({ other }): [Town, Town] => [town, other]);
  });

/** Roads between neighbouring towns. No open data has them at this size: they are made up, and only give the land its scale. */
export const roads = (): Promise<Outlines> =>
  cachedOutlines('roads', async () => {
    const isSea = await seaTest();
    const random = randomNumbers(5);
    return roadsBetween(towns).flatMap(([from, to]) => {
      const points = Math.ceil(between(from, to) / 9) + 2;
      const bends = [1, 2, 3, 5].map((waves) => ({ waves, size: ((random() - 0.5) * 0.16) / waves }));
      const road = Array.from({ length: points }, (_, i) => {
        const along = i / (points - 1);
        const aside = bends.reduce(
          (sum, { waves, size }) => sum + size * Math.sin(along * waves * Math.PI),
          0,
        );
        const right = to.longitude - from.longitude;
        const up = to.latitude - from.latitude;
        return [
          from.longitude + right * along - up * aside,
          from.latitude + up * along + right * aside * 0.6,
        ];
      });
      return road.filter(([longitude, latitude]) => isSea(longitude!, latitude!)).length > 1 ? [] : [road];
    });
  });

/** Outlines as lines of longitude and latitude, for a map that draws them itself. */
export function toGeoJson(outlines: Outlines) {
  const coordinates: number[][][] = [];
  const size = worldSize(0);
  const short = (degrees: number) => Math.round(degrees * 1000) / 1000;
  for (let at = 0; at < outlines.length; at += 5 + outlines[at]! * 2) {
    coordinates.push(
      Array.from({ length: outlines[at]! }, (_, i) => [
        short(longitudeAt(outlines[at + 5 + i * 2]! * size, 0)),
        short(latitudeAt(outlines[at + 6 + i * 2]! * size, 0)),
      ]),
    );
  }
  return { type: 'MultiLineString', coordinates };
}

/** The zoom from which a town is worth a name. */
export const labelZoom = ({ population }: Town): number =>
  Math.round(clamp(22.4 - Math.log2(population), 2, 9) * 10) / 10;
