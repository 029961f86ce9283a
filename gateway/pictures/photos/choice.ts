import { climateAt } from '../../model/climate.ts';
import { findByWoeid } from '../../places/places.ts';

export const families = ['city', 'lake', 'peaks', 'hills', 'forest', 'coast', 'desert'] as const;
export type Family = (typeof families)[number];

/** The views worth a photo. Places share them, so that all can be painted ahead. */
export const viewsOf: Readonly<Record<Family, readonly number[]>> = {
  city: [1, 2, 3, 4, 5, 6],
  lake: [1, 2, 3, 5],
  peaks: [1, 2, 4, 5],
  hills: [2, 4, 6, 8],
  forest: [3, 8, 9, 10],
  coast: [1, 2, 5, 7],
  desert: [1, 3, 5, 8],
};

type Surroundings = { warmth: number; wetness: number; population: number };

/** Which landscapes one believes to find around a place. */
const fits: Readonly<Record<Family, (near: Surroundings) => boolean>> = {
  city: ({ population }) => population > 1_200_000,
  coast: ({ warmth, wetness }) => warmth > 17 && wetness > -0.15,
  desert: ({ wetness }) => wetness < -0.22,
  peaks: ({ warmth }) => warmth < 9,
  lake: ({ warmth }) => warmth < 14,
  hills: ({ warmth, wetness }) => warmth > 7 && warmth < 19 && wetness > -0.2,
  forest: ({ warmth, wetness }) => warmth > 3 && wetness > 0.02,
};

function familiesAround(woeid: number): readonly Family[] {
  const place = findByWoeid(woeid);
  if (!place) return families;
  const { meanTemperature, wetness } = climateAt(place.latitude, place.longitude);
  const near = { warmth: meanTemperature, wetness, population: place.population };
  const found = families.filter((family) => fits[family](near));
  return found.length > 0 ? found : families;
}

/** The landscape of one of a place's photos. The first of a large city is its skyline. */
export function chooseView(woeid: number, variant: number): { family: Family; seed: number } {
  const around = familiesAround(woeid);
  const turn = around[0] === 'city' ? 0 : woeid;
  const family = around[(turn + variant) % around.length]!;
  const views = viewsOf[family];
  const round = Math.floor(variant / around.length);
  return { family, seed: views[(Math.floor(woeid / around.length) + round) % views.length]! };
}
