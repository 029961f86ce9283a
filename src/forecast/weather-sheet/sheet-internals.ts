import type { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import type { SharedValue } from 'react-native-reanimated';

/** The part of BottomSheet's internal context that the page uses. */
export type SheetInternals = Pick<
  NonNullable<ReturnType<typeof useBottomSheetInternal>>,
  | 'animateToPosition'
  | 'animatedPosition'
  | 'animatedAnimationState'
  | 'animatedDetentsState'
  | 'stopAnimation'
>;

/**
 * Filled by SheetGestureBridge. A shared value, because a worklet gets a frozen copy of a React ref. Read it only in
 * gestures and other UI-thread callbacks: a derived value does not track the shared values inside it.
 */
export type SheetInternalRef = SharedValue<SheetInternals | null>;

/** The spring of all the sheet's animated moves. */
export const SHEET_SNAP_SPRING = { damping: 500, stiffness: 1000, mass: 3, overshootClamping: true };

/** BottomSheet's `ANIMATION_SOURCE.GESTURE`. */
export const GESTURE_SOURCE = 2;

/** Detents are distances from the top of the page, so `lowest` is the greatest. */
export type SheetState = {
  internals: SheetInternals;
  detents: readonly number[];
  lowest: number;
  highest?: number;
};

/** Null until the sheet is laid out. */
export function getSheetState(sheetInternalRef: SheetInternalRef): SheetState | null {
  'worklet';
  const internals = sheetInternalRef.get();
  const { detents, highestDetentPosition: highest } = internals?.animatedDetentsState.get() ?? {};
  const lowest = detents?.[0];
  return internals && detents && lowest !== undefined ? { internals, detents, lowest, highest } : null;
}
