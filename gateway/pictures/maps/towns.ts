/*
 * Derives the towns, their label zooms and a made-up road network from city data. `roads` links
 * neighbouring towns, bends each link into a wavy line and drops those that cross water, judged on
 * a rasterised mask. The random draws follow the order of `towns`, so the sort by population also
 * affects the shape of the roads. `toGeoJson` unpacks the flat outlines into degrees for the
 * interactive map.
 */
import { cityMapping } from 'city-timezones';
import sharp from 'sharp';
import { clamp } from '../../model/math.ts';
import { createRandom } from '../../model/noise.ts';
import { latitudeAt, longitudeAt, worldSize, xOf, yOf } from './mercator.ts';
import { cachedOutlines, toSvgPath, waters, type Outlines } from './outlines.ts';

type Town = { name: string; latitude: number; longitude: number; population: number };

/** The largest first. */
export const towns: readonly Town[] = cityMapping
  .filter(({ pop }) => pop > 10_000)
  .map(({ city, lat, lng, pop }) => ({ name: city, latitude: lat, longitude: lng, population: pop }))
  .toSorted((a, b) => b.population - a.population);

const SEA_ZOOM = 4;

/** Rasterises the water bodies into a mask with a resolution of about ten kilometres. */
async function createWaterTest(): Promise<(longitude: number, latitude: number) => boolean> {
  const size = worldSize(SEA_ZOOM);
  // The viewport is the whole world at this zoom, so mask pixels equal projected coordinates and
  // the lookup below needs no offset.
  const path = toSvgPath(await waters(), { left: 0, top: 0, width: size, height: size, zoom: SEA_ZOOM }, 4);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}"><path d="${path}" fill="#fff" fill-rule="evenodd"/></svg>`;
  // Water is painted on a transparent ground, so alpha alone tells it from land, at one byte per
  // pixel.
  const pixels = await sharp(Buffer.from(svg), { unlimited: true }).extractChannel(3).raw().toBuffer();
  // An index outside the mask reads undefined, which compares as false and counts as land.
  return (longitude, latitude) =>
    pixels[Math.floor(yOf(latitude, SEA_ZOOM)) * size + Math.floor(xOf(longitude, SEA_ZOOM))]! > 127;
}

/** Equirectangular approximation, good for short distances. */
const distanceKm = (a: Town, b: Town): number =>
  Math.hypot(
    a.latitude - b.latitude,
    (a.longitude - b.longitude) * Math.cos(((a.latitude + b.latitude) * Math.PI) / 360),
  ) * 111;

const MAX_ROAD_KM = 420;

/** The relative neighbourhood graph: two towns are joined if no third one is nearer to both. */
const roadsBetween = (all: readonly Town[]): [Town, Town][] =>
  all.flatMap((town, index) => {
    const near = all
      .map((other, position) => ({ other, position, distance: distanceKm(town, other) }))
      .filter(({ position, distance }) => position !== index && distance < MAX_ROAD_KM);
    // `position > index` yields each pair once. Searching `near` is enough, since a town that
    // blocks a link is closer than the link is long. Towns 100 km apart stay unlinked if a third
    // lies 60 km from one and 70 km from the other.
    return near
      .filter(
        ({ other, position, distance }) =>
          position > index &&
          !near.some((third) => third.distance < distance && distanceKm(third.other, other) < distance),
      )
      .map(({ other }): [Town, Town] => [town, other]);
  });

/** Made-up roads between neighbouring towns, only to give a sense of scale: no small open data set has real ones. */
export const roads = (): Promise<Outlines> =>
  cachedOutlines('roads', async () => {
    const isWater = await createWaterTest();
    // A fixed seed gives the same roads for the same towns.
    const random = createRandom(5);
    return roadsBetween(towns).flatMap(([from, to]) => {
      // A link of 90 km gets 12 points. The 2 keeps the divisor `points - 1` above zero even at
      // distance 0.
      const points = Math.ceil(distanceKm(from, to) / 9) + 2;
      // Whole half-waves vanish at both ends, so a road still meets its towns. Sizes are fractions
      // of the link's length, at most 0.08 for the longest wave.
      const harmonics = [1, 2, 3, 5].map((waves) => ({ waves, size: ((random() - 0.5) * 0.16) / waves }));
      const road = Array.from({ length: points }, (_, i) => {
        const along = i / (points - 1);
        const offset = harmonics.reduce(
          (sum, { waves, size }) => sum + size * Math.sin(along * waves * Math.PI),
          0,
        );
        const right = to.longitude - from.longitude;
        const up = to.latitude - from.latitude;
        return [
          from.longitude + right * along - up * offset,
          from.latitude + up * along + right * offset * 0.6,
        ];
      });
      // One wet point is tolerated, so a coastal town whose own pixel reads as water can keep its
      // roads.
      return road.filter(([longitude, latitude]) => isWater(longitude!, latitude!)).length > 1 ? [] : [road];
    });
  });

/** For the interactive map, which renders the lines itself. */
export function toGeoJson(outlines: Outlines) {
  const coordinates: number[][][] = [];
  const size = worldSize(0);
  const round = (degrees: number) => Math.round(degrees * 1000) / 1000;
  // A record holds its point count, four numbers not needed here, then x and y as fractions of the
  // world's size. Three points take 5 + 6 = 11 entries.
  for (let at = 0; at < outlines.length; at += 5 + outlines[at]! * 2) {
    coordinates.push(
      Array.from({ length: outlines[at]! }, (_, i) => [
        round(longitudeAt(outlines[at + 5 + i * 2]! * size, 0)),
        round(latitudeAt(outlines[at + 6 + i * 2]! * size, 0)),
      ]),
    );
  }
  return { type: 'MultiLineString', coordinates };
}

/** The lowest zoom at which a town is labelled. */
export const labelZoom = ({ population }: Town): number =>
  Math.round(clamp(22.4 - Math.log2(population), 2, 9) * 10) / 10;
