import type { CONDITIONS } from './conditions/conditions';

export type ConditionDetailType = keyof typeof CONDITIONS;

/** The analytics module names of the cards that open the details sheet. */
export const CONDITION_DETAIL_MODULE_NAMES = {
  airQuality: 'air_quality',
  assortedConditions: 'assorted_conditions',
  moon: 'moon',
  pollen: 'pollen',
} as const;

export type ConditionDetailModule =
  (typeof CONDITION_DETAIL_MODULE_NAMES)[keyof typeof CONDITION_DETAIL_MODULE_NAMES];

/** The day tabs, in order. */
export const CONDITION_DAYS = ['today', 'tomorrow'] as const;

export type ConditionDay = (typeof CONDITION_DAYS)[number];

/** The position of a day in a forecast's list, which starts with today. */
export const dayIndexOf = (day: ConditionDay): number => CONDITION_DAYS.indexOf(day);
