import { climateAt } from '../../model/climate.ts';
import { findByWoeid } from '../../places/places.ts';

export const families = ['city', 'lake', 'peaks', 'hills', 'forest', 'coast', 'desert'] as const;
export type Family = (typeof families)[number];

/** Hand-picked seeds for each landscape. Places share them, so that all photos can be prerendered. */
export const viewsOf: Readonly<Record<Family, readonly number[]>> = {
  city: [1, 2, 3, 4, 5, 6],
  lake: [1, 2, 3, 5],
  peaks: [1, 2, 4, 5],
  hills: [2, 4, 6, 8],
  forest: [3, 8, 9, 10],
  coast: [1, 2, 5, 7],
  desert: [1, 3, 5, 8],
};

type Site = { temperature: number; wetness: number; population: number };

/** Which landscapes are plausible for a place. */
const fits: Readonly<Record<Family, (site: Site) => boolean>> = {
  city: ({ population }) => population > 1_200_000,
  coast: ({ temperature, wetness }) => temperature > 17 && wetness > -0.15,
  desert: ({ wetness }) => wetness < -0.22,
  peaks: ({ temperature }) => temperature < 9,
  lake: ({ temperature }) => temperature < 14,
  hills: ({ temperature, wetness }) => temperature > 7 && temperature < 19 && wetness > -0.2,
  forest: ({ temperature, wetness }) => temperature > 3 && wetness > 0.02,
};

function familiesAround(woeid: number): readonly Family[] {
  const place = findByWoeid(woeid);
  if (!place) return families;
  const { meanTemperature, wetness } = climateAt(place.latitude, place.longitude);
  const site = { temperature: meanTemperature, wetness, population: place.population };
  const found = families.filter((family) => fits[family](site));
  return found.length > 0 ? found : families;
}

/** The landscape and seed of one of a place's photos. A large city's first photo is its skyline. */
export function chooseView(woeid: number, variant: number): { family: Family; seed: number } {
  const around = familiesAround(woeid);
  const offset = around[0] === 'city' ? 0 : woeid;
  const family = around[(offset + variant) % around.length]!;
  const views = viewsOf[family];
  const cycle = Math.floor(variant / around.length);
  return { family, seed: views[(Math.floor(woeid / around.length) + cycle) % views.length]! };
}
