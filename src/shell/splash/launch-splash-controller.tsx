import { useEffect, useRef, useState } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { whenThemeReady } from '@/core/appearance';
import { useLocation } from '@/core/location';
import { useOnboarding } from '@/core/onboarding';
import { useSavedLocations } from '@/core/places';
import { resolveForecastScreenState } from '@/pager/forecast-screen-state';
import { hideSplash } from '@platform/splash';
import { LaunchSplashOverlay } from './launch-splash-overlay';

const FADE_MS = 1000;

function useThemeReady() {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    let isMounted = true;
    void whenThemeReady().then(() => isMounted && setIsReady(true));
    return () => {
      isMounted = false;
    };
  }, []);
  return isReady;
}

/** Whether the screen beneath knows what to show: the first steps, or one of the forecast's faces. */
function useHasSomethingToShow() {
  const { isHydrated, isComplete } = useOnboarding();
  const { isHydrated: isSavedLocationsHydrated, savedLocations, selectedWoeid } = useSavedLocations();
  const { isLoading: isLocationLoading, permissionDenied, errorMsg, location } = useLocation();
  if (!isHydrated) return false;
  if (!isComplete) return true;
  const state = resolveForecastScreenState({
    isSavedLocationsHydrated,
    hasSavedLocations: savedLocations.length > 0,
    selectedWoeid,
    isLocationLoading,
    permissionDenied,
    errorMsg,
    location,
  });
  return state !== 'loading';
}

function LaunchSplash({ onGone }: { onGone: () => void }) {
  const isThemeReady = useThemeReady();
  const hasSomethingToShow = useHasSomethingToShow();
  const transitionProgress = useSharedValue(0);
  const isReleased = useRef(false);
  const canRelease = isThemeReady && hasSomethingToShow;

  useEffect(() => {
    if (!canRelease || isReleased.current) return;
    isReleased.current = true;

    const fade = () =>
      transitionProgress.set(
        withTiming(1, { duration: FADE_MS, easing: Easing.out(Easing.cubic) }, (isFinished) => {
          'worklet';
          if (isFinished) scheduleOnRN(onGone);
        }),
      );
    hideSplash().then(fade, fade);
  }, [canRelease, transitionProgress, onGone]);

  return <LaunchSplashOverlay transitionProgress={transitionProgress} />;
}

/** Covers the start until there is something to see. Gone for good afterwards, and with it all that it reads. */
export function LaunchSplashController() {
  const [isVisible, setIsVisible] = useState(true);
  const [hide] = useState(() => () => setIsVisible(false));
  return isVisible && <LaunchSplash onGone={hide} />;
}
