/*
 * Finds out where the device is after it has left a fence. A last known position outside the
 * region is enough; otherwise a fresh one is requested under a time limit, and an unconfirmed last
 * known position is the final resort. Rejected reads become null, so the caller gets a weaker fix
 * or none instead of an error.
 */
import { config } from '@/core/config';
import { type Coordinates, measureDistance } from '@/core/location/coordinates';
import { getCurrentPosition, getLastKnownPosition, type Position } from '@packages/platform/location';
import type { GeofenceEvent } from '@packages/platform/location-tasks';
import { withTimeLimit } from '@packages/platform/with-time-limit';

export type ExitedRegion = GeofenceEvent['region'];

export type CurrentFix = {
  coords: Coordinates;
  accuracyM: number | null;
  source: 'last-known' | 'fresh';
  /** False for a position that may date from before the exit. */
  reArmSafe: boolean;
};

function outsideRegion(fix: Coordinates, region: ExitedRegion) {
  const { latitude, longitude, radius } = region ?? {};
  // An incomplete region cannot confirm an exit, so the fresh position is tried.
  if (latitude == null || longitude == null || radius == null) return false;
  return measureDistance(fix, { latitude, longitude }) >= radius;
}

const toFix = ({ coords }: Position, source: CurrentFix['source'], reArmSafe: boolean): CurrentFix => ({
  coords: { latitude: coords.latitude, longitude: coords.longitude },
  accuracyM: coords.accuracy ?? null,
  source,
  reArmSafe,
});

/** Prefers the last known position where it confirms the exit: a fresh one costs time and battery. */
export async function readCurrentFix(region: ExitedRegion): Promise<CurrentFix | null> {
  const lastKnown = await getLastKnownPosition({
    maxAge: config.currentLocationGeofenceMaxFixAgeMs,
    requiredAccuracy: config.currentLocationGeofenceRequiredAccuracyM,
  }).catch(() => null);
  if (lastKnown && outsideRegion(lastKnown.coords, region)) return toFix(lastKnown, 'last-known', true);

  const fresh = await withTimeLimit(
    'Position',
    config.currentLocationGeofenceFixTimeoutMs,
    getCurrentPosition({ mayAskToSwitchOn: false }),
  ).catch(() => null);
  // No distance check is needed: even inside the old region, this is a current position to centre
  // a fence on.
  if (fresh) return toFix(fresh, 'fresh', true);
  return lastKnown && toFix(lastKnown, 'last-known', false);
}
