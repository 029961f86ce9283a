import { addBreadcrumb } from '@/core/telemetry';
import { createSerialQueue } from '@packages/platform/serial-queue';
import { isSignedIn, signInAnonymously } from '@packages/platform/sign-in';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import type { LocationKey } from '../notification-preferences-record';
import type { NotificationType } from '../notification-preferences-rules';
import { logNotificationsEvent, logNotificationsFailure } from '../notifications-log';
import {
  computeDesiredDailySubscriptions,
  computeDesiredSevereSubscriptions,
  unique,
} from './desired-subscriptions';
import { resolveNotificationLocations } from './notification-locations';
import { reconcileDailySubscriptions, reconcileSevereSubscriptions } from './reconcile-subscriptions';
import { isDailyActive, isSevereActive, type ReconcilerInputs } from './reconciler-inputs';
import {
  loadStoredReceipts,
  loadStoredSevereReceipts,
  saveStoredReceipts,
  saveStoredSevereReceipts,
} from './stored-receipts';

/** A sign-in that hangs would block the queue, and with it every later pass. */
const SIGN_IN_LIMIT_MS = 10_000;

/** Only the topic registry needs a user, so the pass goes on without one. */
async function ensureSignedIn() {
  try {
    if (!isSignedIn()) await withTimeLimit('Anonymous sign-in', SIGN_IN_LIMIT_MS, signInAnonymously());
  } catch (error) {
    logNotificationsFailure('anon_auth_failed', error);
  }
}

function logResolutionEmpty(type: NotificationType, wantedKeys: LocationKey[], desiredCount: number) {
  if (wantedKeys.length === 0 || desiredCount > 0) return;
  logNotificationsEvent({
    code: 'location_resolution_empty',
    severity: 'warning',
    message: `notifications: ${type} reconcile resolved 0/${wantedKeys.length} wanted locations`,
    metadata: { type, wanted: String(wantedKeys.length) },
  });
}

function describePass(inputs: ReconcilerInputs) {
  const { permissionStatus, daily, severe } = inputs;
  return [
    `notifications reconcile: status=${permissionStatus}`,
    `daily=${daily.enabled}/${daily.locations.length}`,
    `severe=${isSevereActive(inputs)}/${severe.locations.length}`,
    'platform=android',
  ].join(' ');
}

/** The subscriptions that should exist, per type. */
async function findDesired(inputs: ReconcilerInputs) {
  const { client, daily, severe, permissionStatus, currentCoords, lang, unit, deviceTimeZone } = inputs;
  const dailyKeys = isDailyActive(inputs) ? daily.locations : [];
  const severeKeys = inputs.severeFlagResolved && isSevereActive(inputs) ? severe.locations : [];
  const keys = unique([...dailyKeys, ...severeKeys]);
  const resolved = await resolveNotificationLocations(client, keys, currentCoords, unit);

  function forType<Desired>(type: NotificationType, wantedKeys: LocationKey[], compute: () => Desired[]) {
    const desired = wantedKeys.length > 0 ? compute() : [];
    logResolutionEmpty(type, wantedKeys, desired.length);
    return { desired, wantedKeys, resolvedKeys: wantedKeys.filter((key) => resolved.has(key)) };
  }

  return {
    daily: forType('daily', dailyKeys, () =>
      computeDesiredDailySubscriptions(daily, resolved, permissionStatus, lang, unit, deviceTimeZone),
    ),
    severe: forType('severe', severeKeys, () =>
      computeDesiredSevereSubscriptions(severe, resolved, permissionStatus, lang),
    ),
  };
}

async function reconcileOnce(inputs: ReconcilerInputs, signal: AbortSignal): Promise<void> {
  const { permissionStatus, prefsHydrated, locationsHydrated, unitsHydrated, severeFlagResolved } = inputs;
  if (permissionStatus === 'undetermined' || !prefsHydrated || !locationsHydrated || !unitsHydrated) return;
  addBreadcrumb(describePass(inputs));

  const { daily, severe } = await findDesired(inputs);
  // The flag's build default is off. Acting on it would drop the severe topics at every launch.
  const [storedDaily, storedSevere] = await Promise.all([
    loadStoredReceipts(),
    severeFlagResolved ? loadStoredSevereReceipts() : [],
  ]);
  if ([daily.desired, storedDaily, severe.desired, storedSevere].every((list) => list.length === 0)) return;
  await ensureSignedIn();

  // allSettled: the next pass must not start while one type is still writing its store.
  const outcomes = await Promise.allSettled([
    reconcileDailySubscriptions({ ...daily, stored: storedDaily, save: saveStoredReceipts, signal }),
    reconcileSevereSubscriptions({ ...severe, stored: storedSevere, save: saveStoredSevereReceipts, signal }),
  ]);
  for (const outcome of outcomes) if (outcome.status === 'rejected') throw outcome.reason;
}

const enqueue = createSerialQueue();

/** One queue for the process: the geofence exit task shares it. The inputs are read when the pass starts. */
export const enqueuePass = (readInputs: () => ReconcilerInputs): Promise<void> =>
  enqueue((signal) => reconcileOnce(readInputs(), signal));

/** Makes the device's topics match the inputs. */
export const enqueueReconcileOnce = (inputs: ReconcilerInputs): Promise<void> => enqueuePass(() => inputs);
