import { useIsFocused, useRouter } from 'expo-router';
import { useEffect } from 'react';
import { type DeviceLocation, useLocation } from '@/core/location';
import { useOnboarding } from '@/core/onboarding';
import { useSavedLocations } from '@/core/places';
import { logHandledError } from '@/core/telemetry';
import { useIsMounted } from '@/core/use-is-mounted';

/** False during onboarding, and when the user chose there to go on without location access. */
function useOnboardingAllowsPrompt(): boolean {
  const { isHydrated, isComplete, completedInSession, completedSource, suppressLaunchLocationPrompt } =
    useOnboarding();
  const hasPlaces = useSavedLocations().savedLocations.length > 0;
  const hasJustDecided = completedInSession && (completedSource !== 'default' || hasPlaces);
  return isHydrated && isComplete && !suppressLaunchLocationPrompt && !hasJustDecided;
}

/**
 * Not a ref: the search replaces the home route, and leaving it mounts a new one, which would prompt again. Keyed by
 * `requestPermission`, which is stable for the life of the location provider.
 */
const prompted = new WeakSet<DeviceLocation['requestPermission']>();

/**
 * Requests location permission, once per launch, when the forecast opens without a fix and the permission is still
 * undecided. A user who refuses and has no saved place is taken to the city search.
 */
export function useLaunchLocationPrompt() {
  const router = useRouter();
  const isFocused = useIsFocused();
  const isPromptAllowed = useOnboardingAllowsPrompt();
  const { savedLocations, isHydrated } = useSavedLocations();
  const { location, isLoading, canAskAgain, currentLocationAccess, requestPermission } = useLocation();
  const isMounted = useIsMounted();

  const isUndecided =
    canAskAgain && (currentLocationAccess === 'undetermined' || currentLocationAccess === 'unknown');
  const isDue = isPromptAllowed && isFocused && isHydrated && !isLoading && location === null && isUndecided;
  const hasNoPlace = savedLocations.length === 0;

  useEffect(() => {
    if (!isDue || prompted.has(requestPermission)) return;
    prompted.add(requestPermission);

    // No cleanup cancels this: the request itself changes `isDue`, and its result counts until the route unmounts.
    const openCitySearch = () => {
      if (hasNoPlace && isMounted.current)
        router.replace({ pathname: '/places', params: { mode: 'search' } });
    };
    void requestLocationOrChooseCity(requestPermission, openCitySearch);
  }, [isDue, hasNoPlace, isMounted, requestPermission, router]);
}

async function requestLocationOrChooseCity(
  requestPermission: DeviceLocation['requestPermission'],
  chooseCity: () => void,
) {
  try {
    const { granted, openedSettings } = await requestPermission();
    if (granted || openedSettings) return;
  } catch (error) {
    logHandledError(error, { feature: 'location', stage: 'forecast_launch_prompt' });
  }
  chooseCity();
}
