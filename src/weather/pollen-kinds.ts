import type { Pollen, PollenPlantForecast, PollenTypeForecast } from '@/graphql/documents/pollen';
import type { Translate } from '@/i18n';

/** In the order of the rings and of the tabs. */
export const POLLEN_KINDS = ['WEED', 'TREE', 'GRASS'] as const;
export type PollenKind = (typeof POLLEN_KINDS)[number];

const MAX_PLANTS = 5;

export const todaysTypes = ({ forecasts }: Pollen): PollenTypeForecast[] =>
  forecasts?.daily?.days?.[0]?.types?.filter((type) => type !== null) ?? [];

export const typeOfKind = (types: PollenTypeForecast[], kind: PollenKind): PollenTypeForecast | undefined =>
  types.findLast((type) => type.kind === kind);

export const listedPlants = (type: PollenTypeForecast | undefined): PollenPlantForecast[] =>
  type?.plants?.filter((plant) => plant !== null).slice(0, MAX_PLANTS) ?? [];

/** The colour of a level's badge. */
export const badgeVariant = (alias: string | null | undefined): string => alias || 'positive';

type KindTexts = { kind: string; level: string };

/** A kind's name and level, with translated fallbacks for what the response lacks. */
export const kindTexts = (
  kind: PollenKind,
  type: PollenTypeForecast | undefined,
  t: Translate,
): KindTexts => ({
  kind: type?.kindText || t(`pollen.kind.${kind}`),
  level: type?.levelText || t('pollen.outOfSeason'),
});

/** The accessibility label of the plant list. */
export function describePlants(plants: PollenPlantForecast[], t: Translate): string {
  const texts = plants.flatMap(({ kindText, levelText }) => [kindText, levelText]);
  const parts = plants.length > 0 ? texts : [t('pollen.noKindData')];
  return [t('conditions.details.types.pollen'), ...parts].filter(Boolean).join(', ');
}
