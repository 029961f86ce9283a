import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useLayoutEffect, useRef } from 'react';
import type { SheetHandle } from './sheet-handle';

type SheetGestureBridgeProps = {
  handle: SheetHandle;
  /** Where the top of the sheet is to be at first. */
  initialPosition: number;
};

/** Stands inside the sheet and hands the means to move it to the page around it. */
export function SheetGestureBridge({ handle, initialPosition }: SheetGestureBridgeProps) {
  const { animateToPosition, animatedPosition, animatedDetentsState, stopAnimation } =
    useBottomSheetInternal();

  useLayoutEffect(
    () => handle.set({ animateToPosition, animatedPosition, animatedDetentsState, stopAnimation }),
    [handle, animateToPosition, animatedPosition, animatedDetentsState, stopAnimation],
  );

  // Otherwise the sheet, and the conditions with it, would slide in from below the window.
  const isPlaced = useRef(false);
  useLayoutEffect(() => {
    if (!isPlaced.current) animatedPosition.set(initialPosition);
    isPlaced.current = true;
  }, [animatedPosition, initialPosition]);

  return null;
}
