import { useCallback, useEffect } from 'react';
import type { HostInstance } from 'react-native';
import {
  type AnimatedRef,
  measure,
  type MeasuredDimensions,
  useAnimatedRef,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useWindow } from '@packages/platform/window';
import { useHasBeenForegrounded } from './app-activity';
import { useSampling } from './sampling';

const VISIBLE_FRACTION = 0.5;
const DWELL_MS = 1000;

/** Null while the view is not attached to the window. */
export function measureAttached(view: AnimatedRef<HostInstance>): MeasuredDimensions | null {
  'worklet';
  return measure(view);
}

/** The share of a view's height that is inside the window, from 0 to 1. */
export function visibleFraction(
  { pageY, height }: Pick<MeasuredDimensions, 'pageY' | 'height'>,
  windowHeight: number,
): number {
  'worklet';
  if (height <= 0) return 0;
  return Math.max(0, Math.min(pageY + height, windowHeight) - Math.max(pageY, 0)) / height;
}

/** A `visibleSince` of 0 means that the view is not visible. */
export function stepDwell(visibleSince: number, now: number, isVisible: boolean) {
  'worklet';
  if (!isVisible) return { visibleSince: 0, hasDwelt: false };
  if (visibleSince === 0 || visibleSince > now) return { visibleSince: now, hasDwelt: false };
  return { visibleSince, hasDwelt: now - visibleSince >= DWELL_MS };
}

type InViewOptions = { enabled: boolean; onInView: () => void };

/**
 * Calls `onInView` when at least half of a view has been on screen for a second, and again at each later sample until
 * it is disabled. Attach the returned ref to an `Animated.View`.
 */
export function useInViewImpression({ enabled, onInView }: InViewOptions): AnimatedRef<HostInstance> {
  // The React Compiler does not memoize worklets, and a new `sample` on every render would restart the sampling.
  'use no memo';
  const view = useAnimatedRef<HostInstance>();
  const windowHeight = useWindow().height;
  const visibleSince = useSharedValue(0);
  const isSampling = useHasBeenForegrounded() && enabled;

  const sample = useCallback(() => {
    'worklet';
    const layout = measureAttached(view);
    const isVisible = layout !== null && visibleFraction(layout, windowHeight) >= VISIBLE_FRACTION;
    const dwell = stepDwell(visibleSince.get(), performance.now(), isVisible);
    visibleSince.set(dwell.visibleSince);
    if (dwell.hasDwelt) scheduleOnRN(onInView);
  }, [onInView, view, visibleSince, windowHeight]);

  useEffect(() => {
    // Time in view before a pause does not count toward the dwell.
    if (isSampling) visibleSince.set(0);
  }, [isSampling, visibleSince]);
  useSampling(sample, isSampling);

  return view;
}
