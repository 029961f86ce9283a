/*
 * Turns a fence exit into a new fence around the device and a reconcile pass with inputs from
 * storage. The flag and background permission are checked before a position is read, and the
 * choices after it; a check that fails logs its reason and asks for the fence to be stopped. A
 * confirmed fix moves the fence before the pass, while an unconfirmed or absent one leaves it in
 * place and is limited by a stored cooldown. Repeated reports of one exit share a pending run,
 * whose failures end here.
 */
import { config } from '@/core/config';
import { logHandledError, logMessage } from '@/core/telemetry';
import { getAppState } from '@packages/platform/app-state';
import { joinPending } from '@packages/platform/join-pending';
import type { GeofenceEvent } from '@packages/platform/location-tasks';
import { isGeofenceFlagDisabled } from '../flag-mirrors';
import { enqueueReconcileOnce } from '../subscriptions/reconcile-pass';
import { type ExitedRegion, readCurrentFix } from './current-fix';
import {
  ensureGeofenceArmed,
  ensureGeofenceStopped,
  isBackgroundLocationGranted,
  wantsCurrentLocationFence,
} from './geofence';
import { buildHeadlessReconcilerInputs, UnreadablePermissionError } from './headless-inputs';
import { isWithinCooldown, recordCooldownTimestamp } from './persisted-cooldown';

/** An exit this soon after the bundle has loaded is what launched the process. */
const COLD_LAUNCH_WINDOW_MS = 5000;
const COOLDOWN_KEY = config.currentLocationGeofenceUnconfirmedExitStorageKey;

/**
 * Logs before stopping, so the reason is on record even if the stop rejects.
 */
function standDown(reason: 'flag-off' | 'permission-revoked' | 'no-inputs' | 'not-wanted') {
  logMessage('notifications: geofence stood down', 'info', { reason });
  return ensureGeofenceStopped();
}

async function handleGeofenceExit(region: ExitedRegion, loadedAt: number) {
  // An exit 2500 ms after loading is logged as a cold launch, one at 5000 ms is not.
  const startedAt = Date.now();
  logMessage('notifications: geofence exit received', 'info', {
    appState: getAppState(),
    coldLaunch: String(startedAt - loadedAt < COLD_LAUNCH_WINDOW_MS),
  });
  if (await isGeofenceFlagDisabled()) return standDown('flag-off');
  if (!(await isBackgroundLocationGranted())) return standDown('permission-revoked');

  const fixStartedAt = Date.now();
  const fix = await readCurrentFix(region);
  const fixMs = Date.now() - fixStartedAt;
  const fixSource = fix?.source ?? 'none';
  if (!fix) logMessage('notifications: geofence exit — no fix', 'warning');

  // An unreadable push permission throws here, ahead of both stand-downs, so the fence stays.
  const inputs = await buildHeadlessReconcilerInputs(fix?.coords ?? null);
  if (!inputs) return standDown('no-inputs');
  if (!wantsCurrentLocationFence(inputs)) return standDown('not-wanted');

  // The fence moves first, so a slow or failed pass does not leave it around the old position.
  if (fix?.reArmSafe) await ensureGeofenceArmed(fix.coords, fix.accuracyM);
  else if (await isWithinCooldown(COOLDOWN_KEY, config.currentLocationGeofenceUnconfirmedExitCooldownMs))
    return logMessage('notifications: geofence exit throttled (unconfirmed fix)', 'info', { fixSource });
  else if (fix)
    logMessage('notifications: geofence not re-armed (fix not confirmed outside region)', 'warning', {
      fixSource,
    });

  await enqueueReconcileOnce(inputs);
  // Recorded only after the pass: if that rejects, no new cooldown begins and the next unconfirmed
  // exit can try again.
  if (!fix?.reArmSafe) await recordCooldownTimestamp(COOLDOWN_KEY);
  logMessage('notifications: geofence reconcile complete', 'info', {
    durationMs: String(Date.now() - startedAt),
    fixMs: String(fixMs),
    fixSource,
    accuracyM: fix?.accuracyM == null ? 'unknown' : String(Math.round(fix.accuracyM)),
  });
}

/**
 * A process that an exit has started registers the fence again, and Android then reports the same exit once more. An
 * exit from the next fence is handled on its own.
 */
const handleExitOnce = joinPending(
  async (region: ExitedRegion, loadedAt: number) => {
    try {
      await handleGeofenceExit(region, loadedAt);
    } catch (failure) {
      if (!(failure instanceof UnreadablePermissionError))
        logHandledError(failure, { feature: 'notifications', stage: 'geofence_task' });
    }
  },
  (region) => `${region?.latitude},${region?.longitude}`,
);

/** The body of the background task. Never rejects. */
export async function handleGeofenceEvent(
  { error, type, region }: GeofenceEvent,
  loadedAt: number,
): Promise<void> {
  if (error) {
    const attributes = { code: String(error.code ?? 'unknown'), message: error.message ?? '' };
    return logMessage('notifications: geofence task error', 'warning', attributes);
  }
  if (type === 'exit') await handleExitOnce(region, loadedAt);
}
