import { config } from '@/core/config';
import {
  areServicesEnabled,
  getCurrentPosition,
  getLastKnownPosition,
  type Position,
} from '@platform/location';
import { withTimeLimit } from '@platform/with-time-limit';

const FRESH_POSITION_LIMIT_MS = 10_000;

/** A position that is recent enough to start with, so that the first forecast need not wait for a fresh one. */
export const findRecentPosition = (isApproximate: boolean): Promise<Position | null> =>
  getLastKnownPosition({
    maxAge: config.coldStartMaxFixAgeMs,
    requiredAccuracy: isApproximate
      ? config.coldStartReducedRequiredAccuracyM
      : config.coldStartRequiredAccuracyM,
  }).catch(() => null);

/** Where the device is now, or null when it cannot tell in time. A later answer is dropped. */
export async function findFreshPosition(mayAskToSwitchOn: boolean): Promise<Position | null> {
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
