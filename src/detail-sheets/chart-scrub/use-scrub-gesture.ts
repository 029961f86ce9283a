import type { LayoutChangeEvent } from 'react-native';
import { usePanGesture } from 'react-native-gesture-handler';
import { clamp, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

type ScrubOptions = {
  /** The number of equal-width slots across the chart. */
  count: number;
  /** A touch that begins on this slot doesn't report it. */
  selectedIndex?: number;
  onIndexChange: (index: number) => void;
  /** Called once per touch, whether the gesture ends, fails or is cancelled. */
  onEnd?: () => void;
  /** Report a slot at touch-down, without waiting for a horizontal drag. */
  activateOnTouch?: boolean;
  testId?: string;
};

const NO_SLOT = -1;

/** The distance, in points, that tells a horizontal scrub from a vertical scroll. */
export const TOUCH_SLOP = 8;
/** Not 0: in a browser the pans of the chart, the sheet and the pager would then all activate together. */
const MIN_DRAG_DISTANCE = 1;

/**
 * Gesture Handler defaults to `touch-action: none`, which stops a browser from scrolling over the chart. It goes into
 * each gesture's config because the typed `touchAction` prop of `GestureDetector` is reset when that config changes.
 */
export const CHART_TOUCH_ACTION = 'pan-y';

/** The slot at `x`, clamped to the chart; -1 while it has no slots or no width. */
export function slotAt(x: number, width: number, count: number): number {
  'worklet';
  if (width <= 0 || count <= 0) return NO_SLOT;
  return clamp(Math.floor((x / width) * count), 0, count - 1);
}

/** Reports each slot that a horizontal drag enters. Attach `gesture` and `onLayout` to the chart. */
export function useScrubGesture({
  count,
  selectedIndex = NO_SLOT,
  onIndexChange,
  onEnd,
  activateOnTouch = false,
  testId = 'scrub',
}: ScrubOptions) {
  const width = useSharedValue(0);
  const current = useSharedValue(NO_SLOT);

  const scrub = (x: number) => {
    'worklet';
    const next = slotAt(x, width.get(), count);
    if (next === NO_SLOT || next === current.get()) return;
    current.set(next);
    scheduleOnRN(onIndexChange, next);
  };

  const gesture = usePanGesture({
    minDistance: activateOnTouch ? MIN_DRAG_DISTANCE : undefined,
    activeOffsetX: activateOnTouch ? undefined : [-TOUCH_SLOP, TOUCH_SLOP],
    failOffsetY: activateOnTouch ? undefined : [-TOUCH_SLOP, TOUCH_SLOP],
    // @ts-expect-error Untyped, see CHART_TOUCH_ACTION.
    touchAction: activateOnTouch ? undefined : CHART_TOUCH_ACTION,
    testID: testId,
    onBegin({ x }) {
      current.set(selectedIndex);
      if (activateOnTouch) scrub(x);
    },
    onActivate: ({ x }) => scrub(x),
    onUpdate: ({ x }) => scrub(x),
    onFinalize() {
      current.set(NO_SLOT);
      if (onEnd) scheduleOnRN(onEnd);
    },
  });

  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => width.set(nativeEvent.layout.width);
  return { gesture, onLayout, width };
}
