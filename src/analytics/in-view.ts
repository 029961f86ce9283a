import { useCallback, useEffect } from 'react';
import type { HostInstance } from 'react-native';
import {
  type AnimatedRef,
  type FrameInfo,
  measure,
  type MeasuredDimensions,
  useAnimatedRef,
  useFrameCallback,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useWindow } from '@platform/window';
import { useHasBeenForegrounded } from './app-activity';

export const SAMPLE_MS = 100;
const VISIBLE_FRACTION = 0.5;
const DWELL_MS = 1000;

// These run on the UI thread, which also moves everything that moves: a view is measured ten times a second, not in
// every frame. Their clock starts anew whenever the sampling does.

export function shouldSample(now: number, lastSample: number): boolean {
  'worklet';
  return now < lastSample || now - lastSample >= SAMPLE_MS;
}

/** Null while the view is not attached to the window. */
export function measureAttached(view: AnimatedRef<HostInstance>): MeasuredDimensions | null {
  'worklet';
  return measure(view);
}

/** How much of the height of a view lies within the window. */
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
 * it is disabled. The returned reference belongs on an animated view.
 */
export function useInViewImpression({ enabled, onInView }: InViewOptions): AnimatedRef<HostInstance> {
  // The compiler keeps no functions of the UI thread, and with each new one the second in view would start anew.
  'use no memo';
  const view = useAnimatedRef<HostInstance>();
  const windowHeight = useWindow().height;
  const lastSample = useSharedValue(-SAMPLE_MS);
  const visibleSince = useSharedValue(0);
  const isSampling = useHasBeenForegrounded() && enabled;

  const sample = useCallback(
    ({ timeSinceFirstFrame: now }: FrameInfo) => {
      'worklet';
      if (!shouldSample(now, lastSample.get())) return;
      lastSample.set(now);
      const layout = measureAttached(view);
      const isVisible = layout !== null && visibleFraction(layout, windowHeight) >= VISIBLE_FRACTION;
      const dwell = stepDwell(visibleSince.get(), now, isVisible);
      visibleSince.set(dwell.visibleSince);
      if (dwell.hasDwelt) scheduleOnRN(onInView);
    },
    [lastSample, onInView, view, visibleSince, windowHeight],
  );
  const frames = useFrameCallback(sample, false);

  useEffect(() => {
    frames.setActive(isSampling);
    return () => frames.setActive(false);
  }, [frames, isSampling]);

  return view;
}
