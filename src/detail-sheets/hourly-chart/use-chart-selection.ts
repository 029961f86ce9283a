import { useLayoutEffect, useRef } from 'react';
import { useCompetingGestures, useTapGesture } from 'react-native-gesture-handler';
import { scheduleOnRN } from 'react-native-worklets';
import { triggerSelectionHaptics } from '@platform/haptics';
import { SLOP, slotAt, useScrubGesture, VERTICAL_DRAG_SCROLLS } from '../chart-scrub/use-scrub-gesture';
import { getSlotCount } from './bar-geometry';

type ChartSelectionOptions = { pointCount: number; selectedIndex: number; onSelect: (index: number) => void };

/** Turns taps, scrubs and presses into one `onSelect` and one haptic tick for each change of hour. */
export function useChartSelection({ pointCount, selectedIndex, onSelect }: ChartSelectionOptions) {
  const slotCount = getSlotCount(pointCount);
  // Several events can name the same hour before the host has rendered the first.
  const latest = useRef(selectedIndex);
  useLayoutEffect(() => {
    latest.current = selectedIndex;
  }, [selectedIndex]);

  function selectIndex(index: number) {
    if (index < 0 || index >= pointCount || index === latest.current) return;
    latest.current = index;
    onSelect(index);
    triggerSelectionHaptics();
  }
  const selectSlot = (slot: number) => selectIndex(Math.min(slot, pointCount - 1));

  const {
    gesture: scrub,
    onLayout,
    width,
  } = useScrubGesture({
    count: slotCount,
    selectedIndex,
    onIndexChange: selectSlot,
    testID: 'hourly-chart-scrub',
  });
  const tap = useTapGesture({
    testID: 'hourly-chart-tap',
    // Without a limit, a vertical drag that has nothing to scroll would end as a tap.
    maxDeltaY: SLOP,
    // @ts-expect-error Untyped, see VERTICAL_DRAG_SCROLLS.
    touchAction: VERTICAL_DRAG_SCROLLS,
    onActivate({ x }) {
      scheduleOnRN(selectSlot, slotAt(x, width.get(), slotCount));
    },
  });

  return { gesture: useCompetingGestures(tap, scrub), onLayout, selectIndex };
}
