/*
 * Turns the pollen readings of a place into levels by kind and day, with a short summary for each
 * day. `typesOf` does the rating, and `daySummary` calls it again to find the kind that matters
 * most. Both run only when a query selects their field, because `pollen` returns them as
 * functions.
 */
import type { DayForecast } from '../model/forecast.ts';
import { pollenIndex, pollenPlants, type PollenKind } from '../model/pollen.ts';
import type { Summary } from '../wording/day-summaries.ts';
import { pick } from '../wording/pick.ts';
import type { PlaceContext } from './context.ts';
import { foreground, withSource } from './readings.ts';

/** By pollen index, 0 to 5. */
const levels = [
  ['NONE', 'None', 'positive'],
  ['VERY_LOW', 'Very low', 'positive'],
  ['LOW', 'Low', 'positive'],
  ['MODERATE', 'Moderate', 'warning'],
  ['HIGH', 'High', 'warning'],
  ['VERY_HIGH', 'Very high', 'alert'],
] as const;
const outOfSeason = ['OUT_OF_SEASON', 'Out of season', 'positive'] as const;

const kindTexts: Record<PollenKind, string> = { WEED: 'Weed', TREE: 'Tree', GRASS: 'Grass' };

function pollenLevel(kind: string, kindText: string, index: number | null) {
  // A null index means out of season. Any other index must be a whole number from 0 to 5, since it
  // selects a row of `levels` directly.
  const [level, levelText, color] = index === null ? outOfSeason : levels[index]!;
  return {
    kind,
    kindText,
    inSeason: index !== null,
    universalPollenIndex: { value: index ?? 0, valueText: String(index ?? 0), unit: 'UPI', unitText: null },
    level,
    levelText,
    colorToken: foreground(color),
  };
}

function typesOf(day: DayForecast, { place }: PlaceContext) {
  return (Object.keys(pollenPlants) as PollenKind[]).map((kind) => {
    // Sorts the strongest plant first and counts out of season as -1, so indexes of null, 0 and 3
    // become 3, 0, null. The first plant then gives the level of the whole kind.
    const plants = pollenPlants[kind]
      .map((plant) => ({ plant, index: pollenIndex(place, day, plant) }))
      .toSorted((a, b) => (b.index ?? -1) - (a.index ?? -1));
    return {
      ...pollenLevel(kind, kindTexts[kind], plants[0]!.index),
      plants: plants.map(({ plant, index }) => pollenLevel(plant.kind, plant.text, index)),
    };
  });
}

function daySummary(day: DayForecast, context: PlaceContext): Summary {
  const types = typesOf(day, context);
  // On a tie the earlier kind stays, because only a strictly higher value replaces it.
  const worst = types.reduce((a, b) => (b.universalPollenIndex.value > a.universalPollenIndex.value ? b : a));
  const seed = context.seed + day.index;
  const index = worst.universalPollenIndex.value;
  if (index <= 1) {
    return {
      headlineText: pick(['Hardly any pollen', 'A day to breathe freely'], seed),
      descriptionText: 'Most people with allergies will notice nothing.',
    };
  }
  const plant = worst.plants[0]!.kindText;
  return {
    headlineText: `${worst.kindText} pollen is ${worst.levelText.toLowerCase()}`,
    descriptionText:
      index >= 4
        ? `${plant} leads. Keep windows closed around midday and rinse your hair in the evening.`
        : `${plant} leads. Sensitive noses may notice it in the afternoon.`,
  };
}

const LAST_POLLEN_DAY = 4;

export function pollen(context: PlaceContext) {
  // Only an explicit false removes pollen; a place without the trait keeps it.
  if (context.place.traits.hasPollen === false) return null;
  return {
    source: { partner: 'ZARVO_POLLEN', partnerText: 'Zarvo Pollen Watch' },
    forecasts: {
      daily: () => ({
        days: context.forecast.days(0, LAST_POLLEN_DAY).map((day) => ({
          forecastTime: day.start,
          types: () => typesOf(day, context),
          summary: () => withSource(daySummary(day, context), context),
        })),
      }),
    },
  };
}
