import { useLayoutEffect, useRef } from 'react';
import { useCompetingGestures, useTapGesture } from 'react-native-gesture-handler';
import { scheduleOnRN } from 'react-native-worklets';
import { triggerSelectionHaptics } from '@packages/platform/haptics';
import { TOUCH_SLOP, slotAt, useScrubGesture, CHART_TOUCH_ACTION } from '../chart-scrub/use-scrub-gesture';
import { getSlotCount } from './bar-geometry';

type ChartSelectionOptions = { pointCount: number; selectedIndex: number; onSelect: (index: number) => void };

/** Turns taps, scrubs and presses into one `onSelect` and one haptic tick for each change of hour. */
export function useChartSelection({ pointCount, selectedIndex, onSelect }: ChartSelectionOptions) {
  const slotCount = getSlotCount(pointCount);
  // A ref, because several events can report the same hour before the parent re-renders.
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
    testId: 'hourly-chart-scrub',
  });
  const tap = useTapGesture({
    testID: 'hourly-chart-tap',
    // Without a limit, a vertical drag that has nothing to scroll would end as a tap.
    maxDeltaY: TOUCH_SLOP,
    // @ts-expect-error Untyped, see CHART_TOUCH_ACTION.
    touchAction: CHART_TOUCH_ACTION,
    onActivate({ x }) {
      scheduleOnRN(selectSlot, slotAt(x, width.get(), slotCount));
    },
  });

  return { gesture: useCompetingGestures(tap, scrub), onLayout, selectIndex };
}
