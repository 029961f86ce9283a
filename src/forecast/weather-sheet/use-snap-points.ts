import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useCallback } from 'react';
import { type SharedValue, useAnimatedReaction, useSharedValue } from 'react-native-reanimated';
import { getSheetSnapPoint } from '../forecast-layout';
import { useChangeListener } from './use-change-listener';
import { useSheetDragContext } from './use-sheet-drag';

/** Keeps BottomSheet's snap points, which count from the container's bottom, at `detentTops`, which count from its top. */
export function useSnapPoints(snapPoints: SharedValue<(number | string)[]>, detentTops: number[]) {
  const { animatedLayoutState } = useBottomSheetInternal();
  const { isDragging } = useSheetDragContext();
  const appliedTops = useSharedValue(detentTops);

  const update = useCallback(() => {
    'worklet';
    const { containerHeight } = animatedLayoutState.get();
    snapPoints.set(appliedTops.get().map((top) => getSheetSnapPoint(containerHeight, top)));
  }, [animatedLayoutState, appliedTops, snapPoints]);

  // Not a derived value: for one frame BottomSheet would pair the new snap points with its old container height.
  useChangeListener(animatedLayoutState, update);

  // New tops wait for the end of a drag: BottomSheet would move the sheet from under the finger to its last detent.
  useAnimatedReaction(
    () => isDragging.get(),
    (isHeld) => {
      if (isHeld) return;
      appliedTops.set(detentTops);
      update();
    },
  );
}
