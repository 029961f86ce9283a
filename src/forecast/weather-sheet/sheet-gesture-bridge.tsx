import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useLayoutEffect, useRef } from 'react';
import type { SheetInternalRef } from './sheet-internals';

type SheetGestureBridgeProps = {
  internalRef: SheetInternalRef;
  /** The position of the sheet's top edge at mount. */
  initialPosition: number;
};

/** Mounted inside BottomSheet, it exposes the sheet's internal context to the page around it. */
export function SheetGestureBridge({ internalRef, initialPosition }: SheetGestureBridgeProps) {
  const { animateToPosition, animatedPosition, animatedDetentsState, stopAnimation } =
    useBottomSheetInternal();

  useLayoutEffect(
    () => internalRef.set({ animateToPosition, animatedPosition, animatedDetentsState, stopAnimation }),
    [internalRef, animateToPosition, animatedPosition, animatedDetentsState, stopAnimation],
  );

  // Even with `animateOnMount` off, BottomSheet would slide in from below the window, and the conditions with it.
  const isPlaced = useRef(false);
  useLayoutEffect(() => {
    if (!isPlaced.current) animatedPosition.set(initialPosition);
    isPlaced.current = true;
  }, [animatedPosition, initialPosition]);

  return null;
}
