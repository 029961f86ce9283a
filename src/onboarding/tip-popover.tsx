/*
 * Draws a bubble at an absolute position and moves it between three poses through shared values
 * for opacity, scale and vertical offset. A change of `visible` runs the effect, which sends all
 * three values to the new pose; the animated style follows them without a React render. When the
 * opacity animation finishes, its callback goes back to the React Native thread and calls
 * `onEntered` or `onExited`. The owner has to keep the bubble mounted with `visible` false until
 * `onExited`, or the exit is cut off.
 */
import { type PropsWithChildren, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { Box, useSideSafeArea, useTheme } from '@packages/design-system';

/**
 * The two paths below are drawn in these units, with the tip at x 16 and y 18, so a new size needs
 * new paths.
 */
const ARROW = { width: 32, height: 18 };

/**
 * `Easing.back` overshoots, so the scale briefly passes 1 before it settles. An entrance ends 1000
 * ms after `visible` turns true, an exit after 320 ms.
 */
const entrance = { delayMs: 500, timing: { duration: 500, easing: Easing.out(Easing.back(1.2)) } };
const exit = { delayMs: 0, timing: { duration: 320, easing: Easing.in(Easing.quad) } };

/** Opacity, scale and translateY. */
const poses = { before: [0, 0.9, 10], shown: [1, 1, 0], after: [0, 0.92, 6] } as const;

type TipPopoverProps = PropsWithChildren<
  Pick<ViewProps, 'testID' | 'accessibilityLiveRegion' | 'accessibilityRole'> & {
    /** Animates the bubble in or out. When omitted, the bubble is shown without animation. */
    visible?: boolean;
    bottom: number;
    /** Measured from the safe area's edge. Pass one of the two. */
    left?: number;
    right?: number;
    width: number;
    /** From the bubble's left edge to the arrow's. */
    arrowOffset: number;
    /** Not called for an interrupted animation, like `onExited`. */
    onEntered?: () => void;
    onExited?: () => void;
  }
>;

/** A tip bubble with a downward arrow. Touches pass through it. */
export function TipPopover({
  visible,
  bottom,
  left,
  right,
  width,
  arrowOffset,
  onEntered,
  onExited,
  children,
  ...viewProps
}: TipPopoverProps) {
  const { colors } = useTheme();
  // The insets become margins and add to `left` or `right`: with `left` 12 and an inset of 44, the
  // bubble starts 56 from its parent's edge.
  const { paddingLeft: marginLeft, paddingRight: marginRight } = useSideSafeArea();
  // Counts on the first render only, as shared values ignore a later initial value.
  const start = visible === undefined ? poses.shown : poses.before;
  const opacity = useSharedValue<number>(start[0]);
  const scale = useSharedValue<number>(start[1]);
  const offset = useSharedValue<number>(start[2]);
  // The translation is listed before the scale, so the offset is not scaled: 10 stays 10 at scale
  // 0.9.
  const motionStyle = useAnimatedStyle(
    () => ({
      opacity: opacity.get(),
      transform: [{ translateY: offset.get() }, { scale: scale.get() }],
    }),
    [opacity, offset, scale],
  );

  // Calls the callbacks of the latest render, so a parent may pass new functions each time without
  // restarting the animation.
  const onAnimationEnd = useEffectEvent((hasEntered: boolean) => (hasEntered ? onEntered : onExited)?.());
  useEffect(() => {
    if (visible === undefined) return;
    const { delayMs, timing } = visible ? entrance : exit;
    const pose = visible ? poses.shown : poses.after;
    const end = () => onAnimationEnd(visible);
    const endUnlessInterrupted = (isFinished?: boolean) => {
      'worklet';
      // `isFinished` is false when another animation replaces this one, as when `visible` flips
      // midway. Only the opacity carries this callback, so one change reports at most one end.
      if (isFinished) scheduleOnRN(end);
    };
    opacity.set(withDelay(delayMs, withTiming(pose[0], timing, endUnlessInterrupted)));
    scale.set(withDelay(delayMs, withTiming(pose[1], timing)));
    offset.set(withDelay(delayMs, withTiming(pose[2], timing)));
  }, [visible, opacity, scale, offset]);

  // `viewProps` can override the role and live region above it, but not `pointerEvents` below it.
  // Offscreen compositing fades bubble and arrow as one layer, which matters because they overlap.
  return (
    <Animated.View
      accessible
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      {...viewProps}
      pointerEvents="none"
      needsOffscreenAlphaCompositing
      style={[styles.popover, { bottom, left, right, width, marginLeft, marginRight }, motionStyle]}
    >
      <Box backgroundColor="brand" borderColor="brand" borderWidth="thin" borderRadius="md" spacing="4">
        {children}
      </Box>
      <View aria-hidden style={[styles.arrow, { marginLeft: arrowOffset }]}>
        <Svg {...ARROW}>
          <Path d="M0 0H32L16 18Z" fill={colors.line.brand} />
          <Path d="M0 -2H32L16 16Z" fill={colors.background.brand} />
        </Svg>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  popover: { position: 'absolute', zIndex: 20 },
  // Overlaps the bubble's border.
  arrow: { marginTop: -1 },
});
