import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';
import { type DeviceLocation, useLocation } from '@/core/location';
import { useOnboarding } from '@/core/onboarding';
import { useSavedLocations } from '@/core/places';
import { logHandledError } from '@/core/telemetry';

/** Whether the first run leaves the question open: on two of its ways it has just been answered. */
function useIsQuestionOpen(): boolean {
  const { isHydrated, isComplete, completedInSession, completedSource, suppressLaunchLocationPrompt } =
    useOnboarding();
  const hasPlaces = useSavedLocations().savedLocations.length > 0;
  const isAnswered = completedInSession && (completedSource !== 'default' || hasPlaces);
  return isHydrated && isComplete && !suppressLaunchLocationPrompt && !isAnswered;
}

/**
 * The holders that have asked: there is one in a run of the application. The search takes the place of the screen
 * that has asked, and who leaves it without a place must not be sent back there.
 */
const hasAsked = new WeakSet<DeviceLocation['requestPermission']>();

/**
 * Asks for the location once when the forecast opens without one and nobody has decided about it yet. Who refuses
 * and has no place either is taken to the search for one.
 */
export function useLaunchLocationPrompt() {
  const router = useRouter();
  const isFocused = useIsFocused();
  const isQuestionOpen = useIsQuestionOpen();
  const { savedLocations, isHydrated } = useSavedLocations();
  const { location, isLoading, canAskAgain, currentLocationAccess, requestPermission } = useLocation();
  const isMounted = useRef(true);

  const isUndecided =
    canAskAgain && (currentLocationAccess === 'undetermined' || currentLocationAccess === 'unknown');
  const isDue = isQuestionOpen && isFocused && isHydrated && !isLoading && location === null && isUndecided;
  const hasNoPlace = savedLocations.length === 0;

  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  useEffect(() => {
    if (!isDue || hasAsked.has(requestPermission)) return;
    hasAsked.add(requestPermission);

    // The request itself changes what this effect depends on, so its answer counts as long as the screen is there.
    const openSearch = () => {
      if (hasNoPlace && isMounted.current)
        router.replace({ pathname: '/places', params: { mode: 'search' } });
    };
    requestPermission().then(
      ({ granted, openedSettings }) => {
        if (!granted && !openedSettings) openSearch();
      },
      (error: unknown) => {
        logHandledError(error, { feature: 'location', stage: 'forecast_launch_prompt' });
        openSearch();
      },
    );
  }, [isDue, hasNoPlace, requestPermission, router]);
}
