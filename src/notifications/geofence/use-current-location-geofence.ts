import { useEffect } from 'react';
import { useFeatureFlagsResolved, useFeatures } from '@/core/features';
import { type Coordinates, useLocation } from '@/core/location';
import { logHandledError } from '@/core/telemetry';
import { persistGeofenceFlag } from '../flag-mirrors';
import { useNotificationPermission } from '../notification-permission';
import { useNotificationPreferences } from '../notification-preferences';
import {
  ensureGeofenceArmed,
  ensureGeofenceStopped,
  isBackgroundGeofenceSupported,
  isBackgroundLocationGranted,
  wantsCurrentLocationFence,
} from './geofence';

const reportFailure = (error: unknown) =>
  logHandledError(error, { feature: 'notifications', stage: 'geofence_arm' });

async function armIfPermitted(coords: Coordinates, accuracyM: number | null, signal: AbortSignal) {
  const isGranted = await isBackgroundLocationGranted();
  // A slow read must not arm the fence around an old position, or after it stopped being wanted.
  if (signal.aborted) return;
  await (isGranted ? ensureGeofenceArmed(coords, accuracyM) : ensureGeofenceStopped());
}

/** Keeps one fence around the device while notifications for the current location are on. */
export function useCurrentLocationGeofence(): void {
  const { backgroundCurrentLocationReconcile: isEnabled, severeNotificationSettings } = useFeatures();
  const areFlagsResolved = useFeatureFlagsResolved();
  const { preferences, isHydrated } = useNotificationPreferences();
  const { status: permissionStatus } = useNotificationPermission();
  const { location, currentLocationAccess } = useLocation();
  const { latitude, longitude, accuracy = null } = location?.coords ?? {};
  const isWanted =
    isEnabled &&
    wantsCurrentLocationFence({
      ...preferences,
      permissionStatus,
      severeFeatureEnabled: severeNotificationSettings,
    });

  useEffect(() => {
    if (areFlagsResolved && isBackgroundGeofenceSupported()) void persistGeofenceFlag(isEnabled);
  }, [areFlagsResolved, isEnabled]);

  // `currentLocationAccess` is a dependency because background access is usually granted after the fence is wanted,
  // and the grant does not change the position.
  useEffect(() => {
    if (!isHydrated || !areFlagsResolved || !isBackgroundGeofenceSupported()) return;
    const run = new AbortController();
    if (!isWanted) ensureGeofenceStopped().catch(reportFailure);
    else if (latitude !== undefined && longitude !== undefined)
      armIfPermitted({ latitude, longitude }, accuracy, run.signal).catch(reportFailure);
    return () => run.abort();
  }, [isHydrated, areFlagsResolved, isWanted, latitude, longitude, accuracy, currentLocationAccess]);
}
