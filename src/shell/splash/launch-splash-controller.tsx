import { type PropsWithChildren, useEffect, useRef, useState } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { whenThemeReady } from '@/core/appearance';
import { useLocation } from '@/core/location';
import { useOnboarding } from '@/core/onboarding';
import { useSavedLocations } from '@/core/places';
import { resolveForecastScreenState } from '@/pager/forecast-screen-state';
import { hideSplash } from '@packages/platform/splash';
import { Covered } from './covered';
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

/** Whether the home route has content: onboarding, or any forecast state other than "loading". */
function useIsHomeReady() {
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

function LaunchSplash({ onRelease, onGone }: { onRelease: () => void; onGone: () => void }) {
  const isThemeReady = useThemeReady();
  const isHomeReady = useIsHomeReady();
  const transitionProgress = useSharedValue(0);
  const isReleased = useRef(false);
  const canRelease = isThemeReady && isHomeReady;

  useEffect(() => {
    if (!canRelease || isReleased.current) return;
    isReleased.current = true;
    onRelease();

    const fade = () =>
      transitionProgress.set(
        withTiming(1, { duration: FADE_MS, easing: Easing.out(Easing.cubic) }, (isFinished) => {
          'worklet';
          if (isFinished) scheduleOnRN(onGone);
        }),
      );
    hideSplash().then(fade, fade);
  }, [canRelease, transitionProgress, onRelease, onGone]);

  return <LaunchSplashOverlay transitionProgress={transitionProgress} />;
}

/**
 * Covers its children until the home route has content, then fades and unmounts with its subscriptions. The children
 * become accessible when the fade begins, because that is when the first screen focuses its title.
 */
export function LaunchSplashController({ children }: PropsWithChildren) {
  const [phase, setPhase] = useState<'covering' | 'fading' | 'gone'>('covering');
  return (
    <>
      {phase !== 'gone' && (
        <LaunchSplash onRelease={() => setPhase('fading')} onGone={() => setPhase('gone')} />
      )}
      <Covered isCovered={phase === 'covering'}>{children}</Covered>
    </>
  );
}
