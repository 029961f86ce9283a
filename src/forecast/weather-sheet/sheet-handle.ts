import type { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import type { SharedValue } from 'react-native-reanimated';

/** What the sheet lets others move and read. */
export type SheetInternals = Pick<
  NonNullable<ReturnType<typeof useBottomSheetInternal>>,
  'animateToPosition' | 'animatedPosition' | 'animatedDetentsState' | 'stopAnimation'
>;

/**
 * Filled by the sheet once it is there. Read it in gestures and other callbacks of the UI thread only: a derived
 * value would not follow what it reaches through the handle.
 */
export type SheetHandle = SharedValue<SheetInternals | null>;

/** Moves the sheet whenever nobody holds it. */
export const SHEET_SNAP_SPRING = { damping: 500, stiffness: 1000, mass: 3, overshootClamping: true };

/** The sheet's word for a move that a gesture asks for. */
export const GESTURE_SOURCE = 2;

/** The sheet and where it can rest, as distances from the top of the page. Null until it has laid itself out. */
export function getSheetState(handle: SheetHandle) {
  'worklet';
  const sheet = handle.get();
  const { detents, highestDetentPosition: highest } = sheet?.animatedDetentsState.get() ?? {};
  const lowest = detents?.[0];
  return sheet && detents && lowest !== undefined ? { sheet, detents, lowest, highest } : null;
}
