import { useEffect, useRef } from 'react';
import { reportLocationFailure, useLocation } from '@/core/location';
import { CURRENT_LOCATION_KEY, type LocationKey } from '@/notifications';
import { joinPending } from '@packages/platform/join-pending';
import { getBackgroundPermission, requestBackgroundPermission } from '@packages/platform/location';

/** False when the system did not prompt, so that only its settings can grant the access. */
const promptForBackgroundAccess = joinPending(async () => {
  try {
    if (!(await getBackgroundPermission()).canAskAgain) return false;
    await requestBackgroundPermission();
    return true;
  } catch (error) {
    reportLocationFailure(error, 'notification_background_location_request');
    return false;
  }
});

/** The two ways to get the location access that notifications for the current location need. */
export function useLocationAccessActions(
  locations: readonly LocationKey[],
  onToggleLocation: (key: LocationKey) => void,
) {
  const { currentLocationAccess, openLocationSettings, requestPermission } = useLocation();

  // Read after the prompt: two presses that both saw the old list would toggle the place on and off again.
  const hasCurrentLocation = useRef(false);
  useEffect(() => {
    hasCurrentLocation.current = locations.includes(CURRENT_LOCATION_KEY);
  }, [locations]);

  async function handleOpenLocationSettings() {
    const hasPrompted = currentLocationAccess === 'whenInUse' && (await promptForBackgroundAccess());
    if (!hasPrompted) openLocationSettings();
  }

  async function handleRequestCurrentLocation() {
    const result = await requestPermission().catch((error: unknown) =>
      reportLocationFailure(error, 'notification_current_location_request'),
    );
    if (!result?.granted || hasCurrentLocation.current) return;
    hasCurrentLocation.current = true;
    onToggleLocation(CURRENT_LOCATION_KEY);
  }

  return { currentLocationAccess, handleOpenLocationSettings, handleRequestCurrentLocation };
}
