import { createContext, useEffect, useState } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import {
  clamp,
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';
import { releaseVelocity } from '@platform/release-velocity';
import {
  GESTURE_SOURCE,
  getSheetState,
  SHEET_SNAP_SPRING,
  type SheetHandle,
} from '../weather-sheet/sheet-handle';
import { applyOverdragResistance, planSettling } from '../weather-sheet/sheet-motion';

/** A release from this far below the resting place refreshes, and the sheet is held there meanwhile. */
const PULL_REFRESH_THRESHOLD = 20;
/** Further pulls neither stretch the photo nor move the spinner any more. */
const PULL_MAX_TRANSLATION = 45;
const MAX_INDICATOR_TRAVEL = 1.4 * PULL_MAX_TRANSLATION;
export const REFRESH_INDICATOR_SIZE = 40;

const PHOTO_RELEASE_SPRING = {
  ...SHEET_SNAP_SPRING,
  restDisplacementThreshold: 0.1,
  restSpeedThreshold: 0.1,
};

/** How the sheet's own drag takes part in a pull: like the drag on the photo. */
type SheetDrag = {
  begin: () => void;
  /** True when the release refreshes: the sheet is then held where it is and must not settle. */
  end: (isCancelled: boolean) => boolean;
  /** When the finger last moved, in milliseconds. */
  movedAtMs: SharedValue<number>;
};

export const SheetDragContext = createContext<SheetDrag | null>(null);

type PullToRefreshOptions = {
  handle: SheetHandle;
  /** Where the sheet is, and where it rests. */
  sheetPosition: SharedValue<number>;
  restingPosition: SharedValue<number>;
  /** Whether a refresh of the screen is running, on whichever page it began. */
  isRefreshing: boolean;
  onRefresh: () => Promise<void>;
  /** From 0 for the full photo to 1 for what the raised sheet leaves of it. */
  photoProgress: SharedValue<number>;
  maxImageHeight: number;
  minImageHeight: number;
};

/** A pull of the photo or of the sheet below its resting place refreshes the forecast. */
export function useForecastPullToRefresh({
  handle,
  sheetPosition,
  restingPosition,
  isRefreshing,
  onRefresh,
  photoProgress,
  maxImageHeight,
  minImageHeight,
}: PullToRefreshOptions) {
  const pull = useDerivedValue(() =>
    clamp(sheetPosition.get() - restingPosition.get(), 0, PULL_MAX_TRANSLATION),
  );
  const isDragging = useSharedValue(false);
  const startPosition = useSharedValue(0);
  const movedAtMs = useSharedValue(0);
  const isRefreshRunning = useSharedValue(isRefreshing);
  /** The sheet is held for a refresh that was pulled on this page. */
  const isHeld = useSharedValue(false);

  useEffect(() => isRefreshRunning.set(isRefreshing), [isRefreshRunning, isRefreshing]);

  function release() {
    'worklet';
    if (!isHeld.get()) return;
    isHeld.set(false);
    const state = getSheetState(handle);
    state?.sheet.animateToPosition(state.lowest, GESTURE_SOURCE, 0);
  }

  function refresh() {
    const end = () => scheduleOnUI(release);
    onRefresh().then(end, end);
  }

  function begin() {
    'worklet';
    isDragging.set(true);
    isHeld.set(false);
  }

  function end(isCancelled: boolean) {
    'worklet';
    isDragging.set(false);
    const state = getSheetState(handle);
    if (!state || isCancelled || isRefreshRunning.get()) return false;
    if (state.sheet.animatedPosition.get() - state.lowest < PULL_REFRESH_THRESHOLD) return false;
    isHeld.set(true);
    state.sheet.animateToPosition(state.lowest + PULL_REFRESH_THRESHOLD, GESTURE_SOURCE, 0);
    scheduleOnRN(refresh);
    return true;
  }

  const panGesture = usePanGesture({
    activeOffsetY: [-10, 10],
    failOffsetX: [-10, 10],
    onActivate() {
      const state = getSheetState(handle);
      if (!state) return;
      state.sheet.stopAnimation();
      startPosition.set(state.sheet.animatedPosition.get());
      begin();
    },
    onUpdate({ translationY }) {
      movedAtMs.set(performance.now());
      const state = getSheetState(handle);
      // A finger that was there before the sheet does not move it.
      if (!isDragging.get() || state?.highest === undefined) return;
      const position = startPosition.get() + translationY;
      state.sheet.animatedPosition.set(applyOverdragResistance(position, state.lowest, state.highest));
    },
    onDeactivate({ velocityY, canceled }) {
      const state = getSheetState(handle);
      if (end(canceled) || !state) return;
      const velocity = canceled ? 0 : releaseVelocity(velocityY, movedAtMs.get());
      const settling = planSettling(state.sheet.animatedPosition.get(), velocity, state.detents);
      state.sheet.animateToPosition(settling.target, GESTURE_SOURCE, settling.velocity);
    },
  });

  const isIndicatorShown = useDerivedValue(
    () => pull.get() >= PULL_REFRESH_THRESHOLD || isRefreshRunning.get() || isHeld.get(),
  );
  const [indicatorActive, setIndicatorActive] = useState(false);
  useAnimatedReaction(
    () => isIndicatorShown.get(),
    (isShown, before) => {
      if (isShown !== (before ?? false)) scheduleOnRN(setIndicatorActive, isShown);
    },
  );

  const stretch = useSharedValue(0);
  useAnimatedReaction(
    () => (isDragging.get() ? pull.get() : null),
    (way, before) => {
      if (way === null) {
        if (before) stretch.set(withSpring(0, PHOTO_RELEASE_SPRING));
      } else {
        // A drag may begin while the sheet is still held: the photo then catches up.
        stretch.set(before === null ? withTiming(way, { duration: 100 }) : way);
      }
    },
  );

  // A low photo moves only by what the stretch adds above it: more would uncover the page behind its top.
  const photoShift = Math.min(0.875, maxImageHeight / 600);
  const photoParallaxStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: photoShift * stretch.get() }, { scale: 1 + stretch.get() / 300 }],
  }));

  const indicatorOpacity = useDerivedValue(() =>
    withTiming(isIndicatorShown.get() ? 1 : 0, { duration: 140 }),
  );
  const indicatorScale = useDerivedValue(() =>
    withTiming(isIndicatorShown.get() ? 1 : 0.5, { duration: 180 }),
  );
  const refreshIndicatorStyle = useAnimatedStyle(() => {
    const photoHeight = interpolate(photoProgress.get(), [0, 1], [maxImageHeight, minImageHeight]);
    const travel = interpolate(
      stretch.get(),
      [0, PULL_MAX_TRANSLATION],
      [0, MAX_INDICATOR_TRAVEL],
      Extrapolation.CLAMP,
    );
    return {
      opacity: indicatorOpacity.get(),
      transform: [
        { translateY: (photoHeight - REFRESH_INDICATOR_SIZE) / 2 + travel },
        { scale: indicatorScale.get() },
      ],
    };
  });

  const sheetDrag: SheetDrag = { begin, end, movedAtMs };
  return { panGesture, sheetDrag, photoParallaxStyle, refreshIndicatorStyle, indicatorActive };
}
