import type { LayoutChangeEvent } from 'react-native';
import { usePanGesture } from 'react-native-gesture-handler';
import { clamp, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

type ScrubOptions = {
  /** How many slots of equal width lie next to each other. */
  count: number;
  /** A touch that begins on this slot doesn't report it. */
  selectedIndex?: number;
  onIndexChange: (index: number) => void;
  /** After every touch, however it has ended. */
  onEnd?: () => void;
  /** Select under the finger at once, rather than after a sideways drag. */
  activateOnTouch?: boolean;
  testID?: string;
};

const NO_SLOT = -1;

/** From this far on it is clear whether a finger scrubs sideways or scrolls, in points. */
export const SLOP = 8;
/** At once, or nearly: without any way a browser would give the touch to the chart, the sheet and the pager together. */
const SHORTEST_DRAG = 1;

/**
 * For every gesture on a chart: with the default touch action, "none", a browser would not scroll from there. The
 * typed way, a prop of `GestureDetector`, is reset whenever a gesture's config changes.
 */
export const VERTICAL_DRAG_SCROLLS = 'pan-y';

/** The slot under a finger, or the outermost one next to it. -1 while the chart has no slots or no width. */
export function slotAt(x: number, width: number, count: number): number {
  'worklet';
  if (width <= 0 || count <= 0) return NO_SLOT;
  return clamp(Math.floor((x / width) * count), 0, count - 1);
}

/** Turns a finger that moves along a chart into the slots it comes to. Attach `gesture` and `onLayout` to the chart. */
export function useScrubGesture({
  count,
  selectedIndex = NO_SLOT,
  onIndexChange,
  onEnd,
  activateOnTouch = false,
  testID = 'scrub',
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
    minDistance: activateOnTouch ? SHORTEST_DRAG : undefined,
    activeOffsetX: activateOnTouch ? undefined : [-SLOP, SLOP],
    failOffsetY: activateOnTouch ? undefined : [-SLOP, SLOP],
    // @ts-expect-error Untyped, see VERTICAL_DRAG_SCROLLS.
    touchAction: activateOnTouch ? undefined : VERTICAL_DRAG_SCROLLS,
    testID,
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
