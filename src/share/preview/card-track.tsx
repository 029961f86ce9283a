import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { cancelAnimation, clamp, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { releaseVelocity } from '@packages/platform/release-velocity';
import { type CardTrackProps, GLIDE_TIMING, nearestCard, SHARE_CARD_STEP } from './card-track-shared';

/** How far ahead a release's velocity is projected: a flick turns the card however short it was. */
const FLICK_PROJECTION_SECONDS = 0.3;

/** Not a ScrollView: react-native-web's neither snaps nor reports drags, and a mouse cannot drag it. */
export function CardTrack({ ref, count, scrollX, onSettle, rowStyle, children }: CardTrackProps) {
  const drag = useRef({ startX: 0, movedAtMs: 0 });

  useImperativeHandle(ref, () => ({
    jumpTo: (offset) => scrollX.set(offset),
    glideTo: (offset, onArrive) =>
      scrollX.set(withTiming(offset, GLIDE_TIMING, (hasArrived) => hasArrived && onArrive())),
  }));

  const pan = usePanGesture({
    runOnJS: true,
    activeOffsetX: [-10, 10],
    failOffsetY: [-10, 10],
    onActivate() {
      cancelAnimation(scrollX);
      drag.current.startX = scrollX.get();
    },
    onUpdate({ translationX }) {
      scrollX.set(clamp(drag.current.startX - translationX, 0, (count - 1) * SHARE_CARD_STEP));
      drag.current.movedAtMs = performance.now();
    },
    onDeactivate({ velocityX }) {
      const carry = -releaseVelocity(velocityX, drag.current.movedAtMs) * FLICK_PROJECTION_SECONDS;
      const index = nearestCard(
        scrollX.get() + clamp(carry, -SHARE_CARD_STEP / 2, SHARE_CARD_STEP / 2),
        count,
      );
      scrollX.set(withTiming(index * SHARE_CARD_STEP, GLIDE_TIMING));
      // Reported at once, so that a press on Share during the snap sends this card.
      onSettle(index);
    },
  });

  const shift = useAnimatedStyle(() => ({ transform: [{ translateX: -scrollX.get() }] }));

  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <View testID="share-card-carousel" aria-hidden style={styles.viewport}>
        <Animated.View style={[rowStyle, styles.row, shift]}>{children}</Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  viewport: { flex: 1, overflow: 'hidden' },
  // Otherwise a mouse drag would start the browser's drag and drop of the photo.
  row: { pointerEvents: 'none' },
});
