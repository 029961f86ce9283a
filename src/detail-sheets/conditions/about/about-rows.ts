/*
 * Builds the label and value rows that describe where a condition's data comes from and how old it
 * is. `aboutRows` puts the rows fixed by the condition's descriptor first, then those from the
 * facts it is given. Each candidate passes through `rowIfKnown`, which yields a list of one row or
 * none, so that unknown facts vanish when the lists are spread together.
 */
import type { Translate } from '@/i18n';
import type { ConditionDetailType } from '../../condition-types';
import type { ConditionValueRow } from '../condition-value-table';
import { CONDITIONS } from '../conditions';

const MINUTE_MS = 60_000;
const HOUR_MS = 3_600_000;

/** `time` is in epoch seconds, `nowMs` in epoch milliseconds. A time in the future counts as now. */
export function formatUpdatedAgo(t: Translate, time: number, nowMs = Date.now()): string {
  // Both sides are in milliseconds from here on. An age of 59 seconds is "just now", 90 seconds
  // gives 1 minute, and 119 minutes give 1 hour, since the counts round down.
  const elapsedMs = nowMs - time * 1000;
  if (elapsedMs < MINUTE_MS) return t('conditions.details.about.updatedJustNow');
  return elapsedMs < HOUR_MS
    ? t('conditions.details.about.updatedMinutesAgo', { count: Math.floor(elapsedMs / MINUTE_MS) })
    : t('conditions.details.about.updatedHoursAgo', { count: Math.floor(elapsedMs / HOUR_MS) });
}

type OptionalText = string | null | undefined;

/**
 * An empty text is dropped like null, so no label stands without a value.
 */
const rowIfKnown = (t: Translate, name: 'scale' | 'source' | 'location' | 'updated', value: OptionalText) =>
  value ? [{ label: t(`conditions.details.about.labels.${name}`), value }] : [];

/**
 * Needs no query result, as the scale name is a translation key held in `CONDITIONS`. A condition
 * without one gives an empty list.
 */
export function staticAboutRows(t: Translate, condition: ConditionDetailType): ConditionValueRow[] {
  const scale = CONDITIONS[condition].rows?.scale;
  return rowIfKnown(t, 'scale', scale && t(`conditions.details.about.values.${scale}`));
}

/**
 * `updatedAt` is compared with null, not tested for truthiness, so a time of 0 would still get its
 * row.
 */
export type AboutFacts = {
  scale?: OptionalText;
  source: OptionalText;
  location: OptionalText;
  /** In epoch seconds. */
  updatedAt: number | null | undefined;
};

/** A row for each fact that is known. */
export const aboutRows = (
  t: Translate,
  condition: ConditionDetailType,
  facts: AboutFacts,
): ConditionValueRow[] => [
  ...staticAboutRows(t, condition),
  ...rowIfKnown(t, 'scale', facts.scale),
  ...rowIfKnown(t, 'source', facts.source),
  ...rowIfKnown(t, 'location', facts.location),
  ...rowIfKnown(t, 'updated', facts.updatedAt == null ? null : formatUpdatedAgo(t, facts.updatedAt)),
];
