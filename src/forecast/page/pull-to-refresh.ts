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
import { releaseVelocity } from '@packages/platform/release-velocity';
import {
  GESTURE_SOURCE,
  getSheetState,
  SHEET_SNAP_SPRING,
  type SheetInternalRef,
  type SheetState,
} from '../weather-sheet/sheet-internals';
import {
  applyOverdragResistance,
  recordReachedDetent,
  snapToNearestDetent,
} from '../weather-sheet/sheet-motion';

/** A release this far below the lowest detent starts a refresh. */
const PULL_REFRESH_THRESHOLD = 20;
/** How far below the lowest detent the sheet is held during the refresh. */
const REFRESH_HOLD_OVERSHOOT = 20;
/** Pulling further neither stretches the photo nor moves the spinner. */
const PULL_MAX_TRANSLATION = 45;
const MAX_INDICATOR_TRAVEL = 1.4 * PULL_MAX_TRANSLATION;
export const REFRESH_INDICATOR_SIZE = 40;

const PHOTO_RELEASE_SPRING = {
  ...SHEET_SNAP_SPRING,
  restDisplacementThreshold: 0.1,
  restSpeedThreshold: 0.1,
};

/** Lets the sheet's own drag start and end a pull, like the pan on the photo. */
type SheetDrag = {
  begin: () => void;
  /** Returns true when the release starts a refresh. The sheet is then held, and the caller must not settle it. */
  end: (isCancelled: boolean) => boolean;
  isDragging: SharedValue<boolean>;
  /** When the finger last moved, in milliseconds. */
  movedAtMs: SharedValue<number>;
};

export const SheetDragContext = createContext<SheetDrag | null>(null);

type PullToRefreshOptions = {
  sheetInternalRef: SheetInternalRef;
  /** The sheet's position and its lowest detent. Derived values cannot track them through `sheetInternalRef`. */
  sheetPosition: SharedValue<number>;
  restingPosition: SharedValue<number>;
  /** True during a refresh, whichever page started it. */
  refreshing: boolean;
  onRefresh: () => Promise<void>;
  /** 0 at the photo's full height, 1 once the raised sheet has shrunk it. */
  photoProgress: SharedValue<number>;
  maxImageHeight: number;
  minImageHeight: number;
};

/** Refreshes the forecast when the photo or the sheet is pulled below the lowest detent. */
export function useForecastPullToRefresh({
  sheetInternalRef,
  sheetPosition,
  restingPosition,
  refreshing,
  onRefresh,
  photoProgress,
  maxImageHeight,
  minImageHeight,
}: PullToRefreshOptions) {
  const pullProgress = useDerivedValue(() =>
    clamp(sheetPosition.get() - restingPosition.get(), 0, PULL_MAX_TRANSLATION),
  );
  const isDragging = useSharedValue(false);
  const gestureStartPos = useSharedValue(0);
  const movedAtMs = useSharedValue(0);
  const refreshingShared = useSharedValue(refreshing);
  /** This page started the refresh and holds its sheet until it ends. */
  const pendingRefresh = useSharedValue(false);

  useEffect(() => refreshingShared.set(refreshing), [refreshingShared, refreshing]);

  function release() {
    'worklet';
    if (!pendingRefresh.get()) return;
    pendingRefresh.set(false);
    const state = getSheetState(sheetInternalRef);
    state?.internals.animateToPosition(state.lowest, GESTURE_SOURCE, 0);
  }

  function refresh() {
    const finish = () => scheduleOnUI(release);
    onRefresh().then(finish, finish);
  }

  function commitRefresh({ internals, lowest }: SheetState) {
    'worklet';
    pendingRefresh.set(true);
    internals.animateToPosition(lowest + REFRESH_HOLD_OVERSHOOT, GESTURE_SOURCE, 0);
    scheduleOnRN(refresh);
  }

  function begin() {
    'worklet';
    isDragging.set(true);
    pendingRefresh.set(false);
  }

  function end(isCancelled: boolean) {
    'worklet';
    isDragging.set(false);
    const state = getSheetState(sheetInternalRef);
    if (!state) return false;
    recordReachedDetent(state);
    if (isCancelled || refreshingShared.get()) return false;
    if (state.internals.animatedPosition.get() - state.lowest < PULL_REFRESH_THRESHOLD) return false;
    commitRefresh(state);
    return true;
  }

  const panGesture = usePanGesture({
    activeOffsetY: [-10, 10],
    failOffsetX: [-10, 10],
    onActivate() {
      const state = getSheetState(sheetInternalRef);
      if (!state) return;
      state.internals.stopAnimation();
      gestureStartPos.set(state.internals.animatedPosition.get());
      begin();
    },
    onUpdate({ translationY }) {
      movedAtMs.set(performance.now());
      const state = getSheetState(sheetInternalRef);
      // A pan that began before the sheet had its detents does not move it.
      if (!isDragging.get() || state?.highest === undefined) return;
      const position = gestureStartPos.get() + translationY;
      state.internals.animatedPosition.set(applyOverdragResistance(position, state.lowest, state.highest));
    },
    onDeactivate({ velocityY, canceled }) {
      const state = getSheetState(sheetInternalRef);
      if (end(canceled) || !state) return;
      const velocity = canceled ? 0 : releaseVelocity(velocityY, movedAtMs.get());
      snapToNearestDetent(state.internals, state.detents, velocity);
    },
  });

  const indicatorVisible = useDerivedValue(
    () => pullProgress.get() >= PULL_REFRESH_THRESHOLD || refreshingShared.get() || pendingRefresh.get(),
  );
  const [indicatorActive, setIndicatorActive] = useState(false);
  useAnimatedReaction(
    () => indicatorVisible.get(),
    (isShown, before) => {
      if (isShown !== (before ?? false)) scheduleOnRN(setIndicatorActive, isShown);
    },
  );

  const photoPull = useSharedValue(0);
  useAnimatedReaction(
    () => (isDragging.get() ? pullProgress.get() : null),
    (distance, before) => {
      if (distance === null) {
        if (before) photoPull.set(withSpring(0, PHOTO_RELEASE_SPRING));
      } else {
        // A drag may begin while the sheet is held: the photo then catches up.
        photoPull.set(before === null ? withTiming(distance, { duration: 100 }) : distance);
      }
    },
  );

  // A short photo shifts only by what the scale adds at its top. More would uncover the page behind it.
  const photoShift = Math.min(0.875, maxImageHeight / 600);
  const photoParallaxStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: photoShift * photoPull.get() }, { scale: 1 + photoPull.get() / 300 }],
  }));

  const indicatorOpacity = useDerivedValue(() =>
    withTiming(indicatorVisible.get() ? 1 : 0, { duration: 140 }),
  );
  const indicatorScale = useDerivedValue(() =>
    withTiming(indicatorVisible.get() ? 1 : 0.5, { duration: 180 }),
  );
  const refreshIndicatorStyle = useAnimatedStyle(() => {
    const photoHeight = interpolate(photoProgress.get(), [0, 1], [maxImageHeight, minImageHeight]);
    const travel = interpolate(
      photoPull.get(),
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

  const sheetDrag: SheetDrag = { begin, end, isDragging, movedAtMs };
  return { panGesture, sheetDrag, photoParallaxStyle, refreshIndicatorStyle, indicatorActive };
}
