/*
 * Registers the conditions in one object and derives the list of types, the icons and the type
 * guard from it, so an entry added there reaches all three.
 */
import type { IconName } from '@packages/design-system';
import type { ConditionDetailType } from '../condition-types';
import { airQuality } from './air-quality/air-quality-condition';
import { humidity } from './humidity/humidity-condition';
import { moon } from './moon/moon-condition';
import { pollen } from './pollen/pollen-condition';
import { uvIndex } from './uv-index/uv-condition';
import { visibility } from './visibility/visibility-condition';
import { wind } from './wind/wind-condition';

/** Every condition, in menu order. The keys name them in routes, texts and analytics. */
export const CONDITIONS = { airQuality, pollen, wind, humidity, uvIndex, visibility, moon };

/**
 * Object.keys keeps the order of the entries but returns plain strings. The cast holds only while
 * ConditionDetailType names exactly these keys.
 */
export const CONDITION_DETAIL_TYPES = Object.keys(CONDITIONS) as ConditionDetailType[];

export const CONDITION_DETAIL_ICONS = Object.fromEntries(
  CONDITION_DETAIL_TYPES.map((type) => [type, CONDITIONS[type].icon]),
) as Record<ConditionDetailType, IconName>;

/**
 * Compares with the listed keys instead of using the in operator, which would also accept
 * inherited names such as toString.
 */
export const isConditionDetailType = (value: unknown): value is ConditionDetailType =>
  CONDITION_DETAIL_TYPES.some((type) => type === value);
