import { router } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useFeatures } from '@/core/features';
import { useLocation } from '@/core/location';
import { useOnboarding } from '@/core/onboarding';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { readCurrentLocationPlacements } from '../widget-bridge';
import { reportPrimingFailure } from './priming-analytics';
import { useWidgetLocationPriming } from './widget-location-priming';

/** `useStore` tracks the fields that are read, so with the flag off none of them re-renders the caller. */
function useIsArmed(): boolean {
  const { androidWidgetLocationPriming } = useFeatures();
  const priming = useWidgetLocationPriming();
  const onboarding = useOnboarding();
  const location = useLocation();
  return (
    androidWidgetLocationPriming &&
    priming.isHydrated &&
    priming.canShow &&
    onboarding.isHydrated &&
    onboarding.isComplete &&
    location.currentLocationAccess === 'whenInUse'
  );
}

/** Opens the sheet, once per mount, when a current-location widget is placed but cannot follow the device. */
export function useWidgetLocationPrimingTrigger() {
  const isArmed = useIsArmed();
  const hasOpened = useRef(false);

  useEffect(() => {
    if (!isArmed) return;
    let isDisarmed = false;
    const openIfPlaced = (placements: unknown[]) => {
      if (isDisarmed || hasOpened.current || placements.length === 0) return;
      hasOpened.current = true;
      router.push('/widget-location');
    };
    const check = () => {
      if (hasOpened.current) return;
      readCurrentLocationPlacements()
        .then(openIfPlaced)
        .catch((error: unknown) => reportPrimingFailure(error, 'read_placements'));
    };
    check();
    const stopListening = onReturnToForeground(check);
    return () => {
      isDisarmed = true;
      stopListening();
    };
  }, [isArmed]);
}
