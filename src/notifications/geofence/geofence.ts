import { config } from '@/core/config';
import type { Coordinates } from '@/core/location';
import { addBreadcrumb } from '@/core/telemetry';
import { getBackgroundPermission } from '@packages/platform/location';
import { hasStarted, start, stop } from '@packages/platform/location-tasks';
import { createSerialQueue } from '@packages/platform/serial-queue';
import { CURRENT_LOCATION_KEY } from '../notification-preferences-record';
import { isDailyActive, isSevereActive, type NotificationChoices } from '../subscriptions/reconciler-inputs';
import { clearCooldownTimestamp } from './persisted-cooldown';

const TASK_NAME = config.currentLocationGeofenceTaskName;

/** Android always has geofencing, and the browser simulates it. */
export const isBackgroundGeofenceSupported = (): boolean => true;

export const isBackgroundLocationGranted = async (): Promise<boolean> =>
  (await getBackgroundPermission()).status === 'granted';

export const wantsCurrentLocationFence = (choices: NotificationChoices): boolean =>
  (isDailyActive(choices) && choices.daily.locations.includes(CURRENT_LOCATION_KEY)) ||
  (isSevereActive(choices) && choices.severe.locations.includes(CURRENT_LOCATION_KEY));

/** An imprecise fix gets a wider fence, so that its jitter does not count as an exit. */
function geofenceRadiusForAccuracy(accuracyM: number | null) {
  const scaled = Number.isFinite(accuracyM)
    ? accuracyM! * config.currentLocationGeofenceAccuracyMultiplier
    : 0;
  return Math.min(
    Math.max(scaled, config.currentLocationGeofenceRadiusM),
    config.currentLocationGeofenceMaxRadiusM,
  );
}

/** The application and the exit task share this queue, so that a stop never lands inside an arm. */
const enqueue = createSerialQueue();

async function stopIfStarted() {
  if (await hasStarted(TASK_NAME)) await stop(TASK_NAME);
}

export const ensureGeofenceArmed = ({ latitude, longitude }: Coordinates, accuracyM: number | null) =>
  enqueue(async () => {
    await stopIfStarted();
    const radius = geofenceRadiusForAccuracy(accuracyM);
    const center = { latitude, longitude };
    await start(TASK_NAME, [
      { identifier: TASK_NAME, ...center, radius, notifyOnEnter: false, notifyOnExit: true },
    ]);
    await clearCooldownTimestamp(config.currentLocationGeofenceUnconfirmedExitStorageKey);
    addBreadcrumb('current-location geofence armed');
  });

/** Without the background permission expo-location rejects every geofencing call. */
export const ensureGeofenceStopped = () =>
  enqueue(async () => {
    if (await isBackgroundLocationGranted()) await stopIfStarted();
  });
