import { useCallback, useState } from 'react';
import type { HostInstance } from 'react-native';
import { type MeasuredDimensions, useAnimatedRef, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { measureAttached, useSampling } from '@/analytics';
import { useWindow } from '@packages/platform/window';

/** How far outside the window still counts as near, in window heights. */
const LOOKAHEAD_SCREENS = 0.25;

function isNearViewport(
  { pageY, height }: Pick<MeasuredDimensions, 'pageY' | 'height'>,
  windowHeight: number,
): boolean {
  'worklet';
  const margin = windowHeight * LOOKAHEAD_SCREENS;
  return pageY < windowHeight + margin && pageY + height > -margin;
}

/** Tracks whether a view is in or near the viewport. Attach `ref` to an Animated.View with `collapsable={false}`. */
export function useNearViewport({ enabled }: { enabled: boolean }) {
  // The React Compiler does not memoize worklets, and each new `sample` would restart the sampling.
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
