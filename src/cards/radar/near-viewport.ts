import { useCallback, useState } from 'react';
import type { HostInstance } from 'react-native';
import { type MeasuredDimensions, useAnimatedRef, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { measureAttached, useSampling } from '@/analytics';
import { useWindow } from '@platform/window';

/** How far beyond the window counts as near, in heights of the window. */
const LOOKAHEAD_SCREENS = 0.25;

function isNearViewport(
  { pageY, height }: Pick<MeasuredDimensions, 'pageY' | 'height'>,
  windowHeight: number,
): boolean {
  'worklet';
  const margin = windowHeight * LOOKAHEAD_SCREENS;
  return pageY < windowHeight + margin && pageY + height > -margin;
}

/**
 * Tells when a view comes so close to the window that the user may soon see it. The returned reference belongs on an
 * animated view that is not collapsable.
 */
export function useNearViewport({ enabled }: { enabled: boolean }) {
  // The compiler keeps no functions of the UI thread, and with each new one the sampling would start anew.
  'use no memo';
  const view = useAnimatedRef<HostInstance>();
  const windowHeight = useWindow().height;
  const lastNear = useSharedValue(false);
  const [isNear, setIsNear] = useState(false);
  const [hasBeenNear, setHasBeenNear] = useState(false);
  if (isNear && !hasBeenNear) setHasBeenNear(true);

  const sample = useCallback(() => {
    'worklet';
    const layout = measureAttached(view);
    const isNearNow = layout !== null && isNearViewport(layout, windowHeight);
    if (isNearNow === lastNear.get()) return;
    lastNear.set(isNearNow);
    scheduleOnRN(setIsNear, isNearNow);
  }, [lastNear, view, windowHeight]);
  useSampling(sample, enabled);

  return { ref: view, isNear, hasBeenNear };
}
