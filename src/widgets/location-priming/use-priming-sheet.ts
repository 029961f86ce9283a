import { router } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useScreenView } from '@/analytics';
import { useFeatures } from '@/core/features';
import { requestBackgroundPermission } from '@packages/platform/location';
import { openAppSettings } from '@packages/platform/system';
import { reloadTimelines } from '../widget-bridge';
import { type PrimingStep, reportPrimingFailure, trackWidgetLocationPriming } from './priming-analytics';
import { useWidgetLocationPriming, type WidgetLocationPriming } from './widget-location-priming';

/** Counts one showing per mount, as soon as the cadence allows it, and logs the screen view with it. */
function useCountedShowing(isEnabled: boolean) {
  const { isHydrated, canShow, markShown } = useWidgetLocationPriming();
  // Latched, because counting the showing turns `canShow` off.
  const [isShowing, setIsShowing] = useState(false);
  if (!isShowing && isEnabled && isHydrated && canShow) setIsShowing(true);

  const hasCounted = useRef(false);
  useEffect(() => {
    if (!isShowing || hasCounted.current) return;
    hasCounted.current = true;
    trackWidgetLocationPriming('shown');
    markShown();
  }, [isShowing, markShown]);

  useScreenView({ name: 'widget_location_priming', pageTypeDetail: 'marketing', enabled: isShowing });
}

/** Android stops prompting after a refusal, so only the first attempt goes through the system's prompt. */
async function askForBackgroundAccess(priming: WidgetLocationPriming) {
  if (priming.hasRequestedBackground) {
    priming.markSentToSettings();
    return openAppSettings();
  }
  const { status } = await requestBackgroundPermission();
  priming.markBackgroundRequested();
  if (status !== 'granted') return;
  trackWidgetLocationPriming('returned_granted');
  await reloadTimelines();
}

/** The behaviour of the priming sheet: its showing, its three ways out, and closing when the flag is off. */
export function usePrimingSheet() {
  const isEnabled = useFeatures().androidWidgetLocationPriming;
  const priming = useWidgetLocationPriming();
  useCountedShowing(isEnabled);

  // The sheet stays mounted while it slides away: a second press would count again and pop the screen beneath.
  const isClosing = useRef(false);
  function close(step?: PrimingStep, afterwards?: () => void) {
    if (isClosing.current) return;
    if (step) trackWidgetLocationPriming(step);
    isClosing.current = router.canGoBack();
    if (isClosing.current) router.back();
    afterwards?.();
  }

  const closeSilently = useEffectEvent(() => close());
  useEffect(() => {
    if (!isEnabled) closeSilently();
  }, [isEnabled]);

  return {
    isEnabled,
    handleClose: () => close('dismissed'),
    handleNotNow: () => close('declined', priming.markDeclined),
    handleContinue: () =>
      close('accepted', () => {
        askForBackgroundAccess(priming).catch((error: unknown) =>
          reportPrimingFailure(error, 'request_background'),
        );
      }),
  };
}
