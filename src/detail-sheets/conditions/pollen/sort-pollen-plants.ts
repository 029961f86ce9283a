import type { PollenPlantForecast } from '@/graphql/documents/pollen';

const POLLEN_LEVEL_RANKS = new Map<string | null, number>(
  ['OUT_OF_SEASON', 'NONE', 'VERY_LOW', 'LOW', 'MODERATE', 'HIGH', 'VERY_HIGH'].map((level, rank) => [
    level,
    rank,
  ]),
);

type Plant = Pick<PollenPlantForecast, 'level' | 'kindText'>;

const rankOf = ({ level }: Plant) => POLLEN_LEVEL_RANKS.get(level) ?? NaN;

/** The most severe first; equal levels, and a pair with an unknown level, by name. */
export function sortPollenPlants<One extends Plant>(plants: readonly One[], language: string): One[] {
  const collator = new Intl.Collator(language);
  return [...plants].sort(
    (one, other) => rankOf(other) - rankOf(one) || collator.compare(one.kindText ?? '', other.kindText ?? ''),
  );
}
