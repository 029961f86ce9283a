import { useApolloClient } from '@apollo/client/react';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSevereNotificationSettings, useSevereNotificationSettingsResolved } from '@/core/features';
import { useWeatherLocation } from '@/core/location';
import { useSavedLocations } from '@/core/places';
import { useUnitsPreference } from '@/core/units';
import { onTokenRefresh } from '@packages/platform/push';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { persistSevereFeatureFlag } from '../flag-mirrors';
import { useNotificationPermission } from '../notification-permission';
import { useNotificationPreferences } from '../notification-preferences';
import { getDeviceTimeZone } from './device-time-zone';
import { createPassRequester } from './pass-requester';

const readDeviceState = () => ({ deviceTimeZone: getDeviceTimeZone() });

/**
 * A new object on every return to the foreground. Going through a render lets the other foreground listeners run
 * first, so the pass sees a language that was changed while the application was in the background.
 */
function useDeviceState() {
  const [device, setDevice] = useState(readDeviceState);
  useEffect(() => onReturnToForeground(() => setDevice(readDeviceState())), []);
  return device;
}

/** Requests a reconcile pass whenever something that the push topics depend on has changed. */
export function useNotificationSubscriptionReconciler(): void {
  const client = useApolloClient();
  const { preferences, isHydrated: prefsHydrated } = useNotificationPreferences();
  const { savedLocations, isHydrated: locationsHydrated } = useSavedLocations();
  const { resolvedUnitSystem: unit, isChoiceKnown: unitsHydrated } = useUnitsPreference();
  const { status: permissionStatus } = useNotificationPermission();
  const { latitude, longitude } = useWeatherLocation().nextLocation?.coords ?? {};
  const severeFeatureEnabled = useSevereNotificationSettings();
  const severeFlagResolved = useSevereNotificationSettingsResolved();
  const device = useDeviceState();
  const [request] = useState(createPassRequester);
  const { daily, severe } = preferences;

  const requestPass = useEffectEvent(() =>
    request({
      client,
      daily,
      severe,
      severeFeatureEnabled,
      severeFlagResolved,
      prefsHydrated,
      locationsHydrated,
      unitsHydrated,
      currentCoords: latitude === undefined || longitude === undefined ? null : { latitude, longitude },
      permissionStatus,
      unit,
      deviceTimeZone: device.deviceTimeZone,
    }),
  );

  useEffect(
    () => requestPass(),
    [
      daily.enabled,
      daily.time,
      daily.locations,
      severe.enabled,
      severe.severities,
      severe.locations,
      severeFeatureEnabled,
      severeFlagResolved,
      prefsHydrated,
      locationsHydrated,
      unitsHydrated,
      savedLocations,
      latitude,
      longitude,
      permissionStatus,
      unit,
      device,
    ],
  );

  useEffect(() => onTokenRefresh(() => requestPass()), []);

  useEffect(() => {
    if (severeFlagResolved) void persistSevereFeatureFlag(severeFeatureEnabled);
  }, [severeFlagResolved, severeFeatureEnabled]);
}
