import type { LevelColor } from './level-color';
import { isFiniteNumber, type OptionalNumber } from './numbers';

/** The US EPA categories in scale order. Their ranges come with each response. */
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

/** The value's position on the scale, from 0 to 1; 0 for a missing value or an invalid scale. */
export function clampedAqiRatio(
  value: OptionalNumber,
  maximum: OptionalNumber,
  minimum: OptionalNumber = 0,
): number {
  if (!isFiniteNumber(value) || !isFiniteNumber(minimum) || !isFiniteNumber(maximum)) return 0;
  if (maximum <= minimum) return 0;
  return Math.min(Math.max((value - minimum) / (maximum - minimum), 0), 1);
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

type ValidCategory = { kind: EpaCategoryKind; rangeMinimum: number; rangeMaximum: number };

const isValidCategory = (category: EpaCategory | null): category is ValidCategory =>
  isKnownEpaCategory(category?.kind) &&
  isFiniteNumber(category.rangeMinimum) &&
  isFiniteNumber(category.rangeMaximum) &&
  category.rangeMaximum >= category.rangeMinimum;

/** Null if any category is invalid: a gradient without it would show the wrong colour over its range. */
export function epaGradientStops(
  categories: readonly (EpaCategory | null)[],
  minimum: OptionalNumber,
  maximum: OptionalNumber,
): EpaGradientStop[] | null {
  const isValidScale = isFiniteNumber(minimum) && isFiniteNumber(maximum) && maximum > minimum;
  if (!isValidScale || categories.length < 2 || !categories.every(isValidCategory)) return null;
  return [...categories]
    .sort((one, other) => one.rangeMinimum - other.rangeMinimum)
    .map(({ kind, rangeMinimum }) => ({ kind, location: clampedAqiRatio(rangeMinimum, maximum, minimum) }));
}
