/*
 * Turns a day's forecast and a plant's fixed season into a pollen index for one place. The season
 * is shifted by latitude and hemisphere, a curve over its length scales the plant's peak, and the
 * day's typical weather and slow noise then raise or lower it. The noise is seeded with a
 * constant, so the same arguments give the same index.
 */
import type { Place } from '../places/places.ts';
import { WEATHER_EPOCH, YEAR_SECONDS } from './earth.ts';
import type { DayForecast } from './forecast.ts';
import { clamp } from './math.ts';
import { makeNoise } from './noise.ts';

export type PollenKind = 'WEED' | 'TREE' | 'GRASS';
type Plant = {
  kind: string;
  text: string;
  /** Months in the northern hemisphere, 0 to 12, and the peak index from 0 to 5 */
  season: readonly [begin: number, end: number, peakIndex: number];
};

export const pollenPlants: Record<PollenKind, readonly Plant[]> = {
  WEED: [
    { kind: 'RAGWEED', text: 'Ragweed', season: [7, 10, 4.4] },
    { kind: 'MUGWORT', text: 'Mugwort', season: [6.3, 9, 3.2] },
    { kind: 'NETTLE', text: 'Nettle', season: [5, 9.3, 2.4] },
    { kind: 'PLANTAIN', text: 'Plantain', season: [4.5, 8.5, 1.8] },
  ],
  TREE: [
    { kind: 'BIRCH', text: 'Birch', season: [2.7, 4.8, 5] },
    { kind: 'ALDER', text: 'Alder', season: [0.8, 3.6, 3.4] },
    { kind: 'HAZEL', text: 'Hazel', season: [0.4, 3.3, 3.2] },
    { kind: 'OAK', text: 'Oak', season: [3.3, 5.4, 4] },
    { kind: 'ASH', text: 'Ash', season: [2.5, 4.7, 3] },
    { kind: 'PINE', text: 'Pine', season: [3.8, 6.3, 2.6] },
    { kind: 'OLIVE', text: 'Olive', season: [4, 6.2, 3] },
  ],
  GRASS: [
    { kind: 'GRAMINALES', text: 'Grasses', season: [3.8, 8.8, 4.8] },
    { kind: 'RYE', text: 'Rye', season: [4.4, 6.8, 3] },
  ],
};

const noise = makeNoise(31_337);

/** A plant's pollen index, 0 to 5; null out of season. Rain and cloud lower it. */
export function pollenIndex(place: Place, day: DayForecast, plant: Plant): number | null {
  const southernShift = place.latitude < 0 ? 6 : 0;
  // Spring comes a week later for every five degrees that a place lies nearer the pole.
  const delay = (Math.abs(place.latitude) - 45) / 22;
  const month = ((day.start - WEATHER_EPOCH) / YEAR_SECONDS) * 12 + southernShift - delay;
  const [begin, end, peakIndex] = plant.season;
  // The double remainder lifts negative months into range: -0.5 becomes 11.5. Only the month
  // wraps, so a season has to begin before it ends within one year.
  const monthsIn = (((month % 12) + 12) % 12) - begin;
  if (monthsIn < 0 || monthsIn > end - begin) return null;
  const seasonCurve = Math.sin((monthsIn / (end - begin)) * Math.PI);
  const { precipitation, cloudCover } = day.typical;
  // A dry, cloudless day gives 1.15; precipitation of 0.4 under 0.95 cloud gives about 0.18.
  const weather = clamp(1.15 - 1.6 * precipitation - 0.35 * cloudCover, 0.15, 1.15);
  // The length of `text` offsets the noise, so rewording it to another length changes the index.
  const variation =
    1 + 0.7 * noise(place.latitude, place.longitude + plant.text.length * 7, day.start / 260_000);
  // Near either end of the season this rounds to 0, which is distinct from null.
  return clamp(Math.round(peakIndex * seasonCurve * weather * variation), 0, 5);
}
