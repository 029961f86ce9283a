import { useCallback, useEffect, useState } from 'react';
import type { HostInstance } from 'react-native';
import {
  type FrameInfo,
  type MeasuredDimensions,
  useAnimatedRef,
  useFrameCallback,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { measureAttached, SAMPLE_MS, shouldSample } from '@/analytics';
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
  const lastSample = useSharedValue(-SAMPLE_MS);
  const lastNear = useSharedValue(false);
  const [isNear, setIsNear] = useState(false);
  const [hasBeenNear, setHasBeenNear] = useState(false);
  if (isNear && !hasBeenNear) setHasBeenNear(true);

  const sample = useCallback(
    ({ timeSinceFirstFrame: now }: FrameInfo) => {
      'worklet';
      if (!shouldSample(now, lastSample.get())) return;
      lastSample.set(now);
      const layout = measureAttached(view);
      const isNearNow = layout !== null && isNearViewport(layout, windowHeight);
      if (isNearNow === lastNear.get()) return;
      lastNear.set(isNearNow);
      scheduleOnRN(setIsNear, isNearNow);
    },
    [lastNear, lastSample, view, windowHeight],
  );
  const frames = useFrameCallback(sample, false);

  useEffect(() => {
    frames.setActive(enabled);
    return () => frames.setActive(false);
  }, [enabled, frames]);

  return { ref: view, isNear, hasBeenNear };
}
