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

/** A kind and its level in words, also where the service has none for them. */
export const kindTexts = (
  kind: PollenKind,
  type: PollenTypeForecast | undefined,
  t: Translate,
): KindTexts => ({
  kind: type?.kindText || t(`pollen.kind.${kind}`),
  level: type?.levelText || t('pollen.outOfSeason'),
});

/** The list of plants as one sentence. */
export function describePlants(plants: PollenPlantForecast[], t: Translate): string {
  const texts = plants.flatMap(({ kindText, levelText }) => [kindText, levelText]);
  const said = plants.length > 0 ? texts : [t('pollen.noKindData')];
  return [t('conditions.details.types.pollen'), ...said].filter(Boolean).join(', ');
}
