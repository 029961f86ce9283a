import type { LevelColor } from './level-color';

/** The categories of the US air quality index, from clean to dangerous. Their ranges come from the service. */
export const EPA_CATEGORY_COLORS = {
  US_EPA_GOOD: ['green-9', 'green-9'],
  US_EPA_MODERATE: ['yellow-6', 'yellow-9'],
  US_EPA_UNHEALTHY_FOR_SENSITIVE_GROUPS: ['orange-7', 'orange-11'],
  US_EPA_UNHEALTHY: ['red-9', 'red-9'],
  US_EPA_VERY_UNHEALTHY: ['purple-8', 'purple-8'],
  US_EPA_HAZARDOUS: ['magenta-8', 'magenta-8'],
} as const satisfies Record<string, LevelColor>;

type EpaCategoryKind = keyof typeof EPA_CATEGORY_COLORS;

export const isKnownEpaCategory = (value: unknown): value is EpaCategoryKind =>
  typeof value === 'string' && Object.hasOwn(EPA_CATEGORY_COLORS, value);

type OptionalNumber = number | null | undefined;

const isFiniteNumber = (value: OptionalNumber): value is number => Number.isFinite(value);

/** Where a value lies on a scale, from 0 to 1. A scale that makes no sense has everything at its start. */
export function clampedAqiRatio(
  value: OptionalNumber,
  maximum: OptionalNumber,
  minimum: OptionalNumber = 0,
): number {
  if (![value, maximum, minimum].every(isFiniteNumber) || maximum! <= minimum!) return 0;
  return Math.min(Math.max((value! - minimum!) / (maximum! - minimum!), 0), 1);
}

type EpaCategory = {
  kind?: string | null;
  rangeMinimum?: OptionalNumber;
  rangeMaximum?: OptionalNumber;
};

export type EpaGradientStop = {
  kind: EpaCategoryKind;
  /** Where on the track the category begins, from 0 to 1. */
  location: number;
};

const isSound = (category: EpaCategory | null): category is EpaCategory & { kind: EpaCategoryKind } =>
  isKnownEpaCategory(category?.kind) &&
  isFiniteNumber(category.rangeMinimum) &&
  isFiniteNumber(category.rangeMaximum) &&
  category.rangeMaximum >= category.rangeMinimum;

/** The colours along the track. Null where one category is unsound: the colours between the others would lie. */
export function epaGradientStops(
  categories: readonly (EpaCategory | null)[],
  minimum: OptionalNumber,
  maximum: OptionalNumber,
): EpaGradientStop[] | null {
  const isScale = isFiniteNumber(minimum) && isFiniteNumber(maximum) && maximum > minimum;
  if (!isScale || categories.length < 2 || !categories.every(isSound)) return null;
  return [...categories]
    .sort((one, other) => one.rangeMinimum! - other.rangeMinimum!)
    .map(({ kind, rangeMinimum }) => ({ kind, location: clampedAqiRatio(rangeMinimum, maximum, minimum) }));
}
