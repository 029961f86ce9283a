import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useCallback, useLayoutEffect, useRef } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import type { SheetInternalRef } from './sheet-internals';
import { useChangeListener } from './use-change-listener';
import { useSnapPoints } from './use-snap-points';

export type SheetGestureBridgeProps = {
  internalRef: SheetInternalRef;
  /** Kept at the distance from the top of the page to the sheet's top edge. */
  animatedPosition: SharedValue<number>;
  /** That distance at mount. */
  initialPosition: number;
  /** That distance at each detent, lowest first. */
  detentTops: number[];
  /** Kept at the sheet's visible height at each detent. */
  snapPoints: SharedValue<(number | string)[]>;
};

/** Mounted inside BottomSheet, it joins the sheet's internal context to the page around it. */
export function SheetGestureBridge({
  internalRef,
  animatedPosition: pagePosition,
  initialPosition,
  detentTops,
  snapPoints,
}: SheetGestureBridgeProps) {
  const { animateToPosition, animatedPosition, animatedAnimationState, animatedDetentsState, stopAnimation } =
    useBottomSheetInternal();

  useLayoutEffect(
    () =>
      internalRef.set({
        animateToPosition,
        animatedPosition,
        animatedAnimationState,
        animatedDetentsState,
        stopAnimation,
      }),
    [
      internalRef,
      animateToPosition,
      animatedPosition,
      animatedAnimationState,
      animatedDetentsState,
      stopAnimation,
    ],
  );

  // Even with `animateOnMount` off, BottomSheet would slide in from below the window, and the conditions with it.
  const isPlaced = useRef(false);
  useLayoutEffect(() => {
    if (!isPlaced.current) animatedPosition.set(initialPosition);
    isPlaced.current = true;
  }, [animatedPosition, initialPosition]);

  // BottomSheet's own `animatedPosition` prop is a frame late, which leaves the conditions on top of a rising sheet.
  const reportPosition = useCallback(
    (position: number) => {
      'worklet';
      pagePosition.set(position);
    },
    [pagePosition],
  );
  useChangeListener(animatedPosition, reportPosition);

  useSnapPoints(snapPoints, detentTops);
  return null;
}
