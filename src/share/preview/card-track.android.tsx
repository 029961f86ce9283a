import { useImperativeHandle, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import Animated, {
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';
import { type CardTrackProps, GLIDE_TIMING, nearestCard, SHARE_CARD_STEP } from './card-track-shared';

/** The value of `glideX` while no glide runs. */
const IDLE = -1;

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

export function CardTrack({
  ref,
  initialIndex,
  count,
  scrollX,
  onSettle,
  rowStyle,
  children,
}: CardTrackProps) {
  const scrollView = useAnimatedRef<Animated.ScrollView>();
  // A native animated scroll takes no easing, so a glide animates this value and the view follows it.
  const glideX = useSharedValue(IDLE);
  // Android scrolls whenever this prop changes.
  const [initialOffset] = useState({ x: initialIndex * SHARE_CARD_STEP, y: 0 });

  const moveTo = (offset: number) => {
    'worklet';
    scrollTo(scrollView, offset, 0, false);
    scrollX.set(offset);
  };

  const restAt = (offset: number) => {
    'worklet';
    glideX.set(IDLE);
    moveTo(offset);
  };

  useAnimatedReaction(
    () => glideX.get(),
    (offset) => {
      if (offset !== IDLE) moveTo(offset);
    },
  );

  useImperativeHandle(ref, () => ({
    jumpTo: (offset) => scheduleOnUI(restAt, offset),
    glideTo: (offset, onArrive) =>
      scheduleOnUI(() => {
        glideX.set(scrollX.get());
        glideX.set(
          withTiming(offset, GLIDE_TIMING, (hasArrived) => {
            if (!hasArrived) return;
            // The reaction never sees the last frame's offset: it is replaced by IDLE within that frame.
            restAt(offset);
            scheduleOnRN(onArrive);
          }),
        );
      }),
  }));

  const handleScroll = useAnimatedScrollHandler({
    onScroll({ contentOffset }) {
      if (glideX.get() === IDLE) scrollX.set(contentOffset.x);
    },
    onBeginDrag() {
      // Assigning a plain value cancels the glide.
      glideX.set(IDLE);
    },
  });

  function settle({ nativeEvent }: ScrollEvent) {
    if (glideX.get() === IDLE) onSettle(nearestCard(nativeEvent.contentOffset.x, count));
  }

  /** A release at rest, exactly on a card, is not followed by momentum events. */
  function handleDragEnd(event: ScrollEvent) {
    const { velocity, contentOffset } = event.nativeEvent;
    if (!velocity?.x && contentOffset.x % SHARE_CARD_STEP === 0) settle(event);
  }

  return (
    <Animated.ScrollView
      ref={scrollView}
      testID="share-card-carousel"
      horizontal
      showsHorizontalScrollIndicator={false}
      decelerationRate="fast"
      snapToInterval={SHARE_CARD_STEP}
      disableIntervalMomentum
      contentOffset={initialOffset}
      scrollEventThrottle={16}
      onScroll={handleScroll}
      onScrollEndDrag={handleDragEnd}
      onMomentumScrollEnd={settle}
      importantForAccessibility="no-hide-descendants"
      contentContainerStyle={rowStyle}
    >
      {children}
    </Animated.ScrollView>
  );
}
