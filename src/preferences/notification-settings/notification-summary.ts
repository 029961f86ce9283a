/*
 * Turns the stored settings of a notification type into the short text of its row. Both summaries
 * stop at the first match in the same order: off, no location, then for severe no severity, and
 * only then the full line. They are pure functions that get the translator and saved places as a
 * context and share the joining helpers.
 */
import type { SavedLocation } from '@/core/places';
import type { Translate } from '@/i18n';
import {
  CURRENT_LOCATION_KEY,
  type LocationKey,
  type NotificationPreferences,
  SEVERITY_TIERS,
  type SeverityTier,
} from '@/notifications/notification-preferences-record';

/** What a row of the notifications section says about its type. */
export type NotificationSummary = {
  trailingValue?: string;
  subtitle?: string;
  subtitleIsAlert?: boolean;
  /** The tiers to show as dots. */
  tiers?: SeverityTier[];
};

type SummaryContext = { t: Translate; savedLocations: readonly Pick<SavedLocation, 'woeid' | 'name'>[] };

const warning = (subtitle: string): NotificationSummary => ({ subtitle, subtitleIsAlert: true });

/**
 * Drops undefined and empty parts, so no separator is left over. A single label relies on this:
 * ['A'] gives '' and 'A', which join to just 'A'.
 */
const joinParts = (parts: (string | undefined)[], separator: string) => parts.filter(Boolean).join(separator);

/** "A", "A & B", "A, B & C" */
const joinLabels = (labels: string[]) => joinParts([labels.slice(0, -1).join(', '), labels.at(-1)], ' & ');

/**
 * A key that matches no saved place has no name and is left out; if no key has one, the result is
 * '' and the caller's join drops it too.
 */
function listPlaces(keys: LocationKey[], { t, savedLocations }: SummaryContext): string {
  const nameOf = (key: LocationKey) =>
    key === CURRENT_LOCATION_KEY
      ? t('notifications.currentLocation')
      : savedLocations.find(({ woeid }) => woeid === key)?.name;
  return joinParts(keys.map(nameOf), ', ');
}

export function summarizeDaily(
  { enabled, locations }: NotificationPreferences['daily'],
  timeLabel: string | undefined,
  context: SummaryContext,
): NotificationSummary {
  const { t } = context;
  if (!enabled) return { trailingValue: t('notifications.off') };
  if (locations.length === 0) return warning(t('notifications.addLocation'));
  return { subtitle: joinParts([timeLabel, listPlaces(locations, context)], ' · ') };
}

export function summarizeSevere(
  { enabled, locations, severities }: NotificationPreferences['severe'],
  context: SummaryContext,
): NotificationSummary {
  const { t } = context;
  if (!enabled) return { trailingValue: t('notifications.off') };
  if (locations.length === 0) return warning(t('notifications.addLocation'));
  if (severities.length === 0) return warning(t('notifications.selectSeverity'));
  // Filtering the constant puts the tiers in its order, whatever order they were chosen in.
  const tiers = SEVERITY_TIERS.filter((tier) => severities.includes(tier));
  const tierLabels = joinLabels(tiers.map((tier) => t(`notifications.severity.${tier}.label`)));
  return { tiers, subtitle: joinParts([tierLabels, listPlaces(locations, context)], ' · ') };
}
