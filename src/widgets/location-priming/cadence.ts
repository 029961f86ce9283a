/*
 * Turns the remote cadence text into bounded limits and applies them to the stored history of the
 * sheet. The text is parsed anew on each read, so a newly activated value counts at the next
 * decision.
 */
import { config } from '@/core/config';
import { isRecord } from '@packages/platform/is-record';
import { getValue } from '@packages/platform/remote-config';
import type { PersistedWidgetLocationPrimingPayload } from './priming-record';

export type WidgetLocationPrimingCadence = {
  maxShows: number;
  cooldownDays: number;
  reAskDecliners: boolean;
};

// A typo in the remote value must not make the sheet nag without end.
const MAX_SHOWS_CAP = 5;
const COOLDOWN_DAYS_CAP = 365;
const DAY_MS = 24 * 60 * 60_000;

/**
 * Floors before capping, so 2.7 gives 2. Zero is kept as a real value, while negative, infinite
 * and non-numeric input gives the fallback, which is not capped itself.
 */
const clampedCount = (value: unknown, fallback: number, cap: number): number =>
  typeof value === 'number' && Number.isFinite(value) && value >= 0
    ? Math.min(Math.floor(value), cap)
    : fallback;

function readRemoteFields(): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(getValue('androidWidgetLocationPrimingCadence').asString());
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
}

/** From the remote configuration as last activated. Each field falls back to its default on its own. */
export function readCadence(): WidgetLocationPrimingCadence {
  const { maxShows, cooldownDays, reAskDecliners } = readRemoteFields();
  return {
    maxShows: clampedCount(maxShows, config.widgetLocationPrimingMaxShows, MAX_SHOWS_CAP),
    cooldownDays: clampedCount(cooldownDays, config.widgetLocationPrimingCooldownDays, COOLDOWN_DAYS_CAP),
    reAskDecliners: reAskDecliners === true,
  };
}

/**
 * A `lastShownAt` of 0 lies decades back, so the cooldown does not hold up a first showing. A
 * `maxShows` of 0 blocks every showing.
 */
export const cadenceAllowsShowing = (
  { maxShows, cooldownDays, reAskDecliners }: WidgetLocationPrimingCadence,
  { shownCount, lastShownAt, declinedAt }: PersistedWidgetLocationPrimingPayload,
  now: number,
): boolean =>
  (!declinedAt || reAskDecliners) && shownCount < maxShows && now - lastShownAt >= cooldownDays * DAY_MS;
