import { config } from '@/core/config';
import {
  areServicesEnabled,
  getCurrentPosition,
  getLastKnownPosition,
  type Position,
} from '@packages/platform/location';
import { withTimeLimit } from '@packages/platform/with-time-limit';

const FRESH_POSITION_LIMIT_MS = 10_000;

/** Lets the first forecast start without waiting for a fresh fix. */
export const readRecentCachedPosition = (isApproximate: boolean): Promise<Position | null> =>
  getLastKnownPosition({
    maxAge: config.coldStartMaxFixAgeMs,
    requiredAccuracy: isApproximate
      ? config.coldStartReducedRequiredAccuracyM
      : config.coldStartRequiredAccuracyM,
  }).catch(() => null);

/** A fresh fix, or null on failure or after the time limit. A late result is dropped. */
export async function resolveCurrentPosition(mayAskToSwitchOn: boolean): Promise<Position | null> {
  let isTooLate = false;
  const request = async () => {
    const isPossible = mayAskToSwitchOn || (await areServicesEnabled());
    return isPossible && !isTooLate ? getCurrentPosition({ mayAskToSwitchOn }) : null;
  };

  return withTimeLimit('fresh position', FRESH_POSITION_LIMIT_MS, request()).catch(() => {
    isTooLate = true;
    return null;
  });
}
