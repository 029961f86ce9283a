import { type PropsWithChildren, useEffect, useEffectEvent } from 'react';
import type { ViewProps } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { Box, StyleSheet, useSideSafeArea, useThemeRuntime } from '@design-system';

const ARROW = { width: 32, height: 18 };

const entrance = { delayMs: 500, timing: { duration: 500, easing: Easing.out(Easing.back(1.2)) } };
const exit = { delayMs: 0, timing: { duration: 320, easing: Easing.in(Easing.quad) } };

/** Opacity, scale, and how far below its place the bubble is drawn. */
const poses = { before: [0, 0.9, 10], shown: [1, 1, 0], after: [0, 0.92, 6] } as const;

type PopoverProps = PropsWithChildren<
  Pick<ViewProps, 'testID' | 'accessibilityLiveRegion' | 'accessibilityRole'> & {
    /** Whether the bubble comes and stays, or goes. Without it the bubble is simply there. */
    visible?: boolean;
    bottom: number;
    /** The distance to one side of the safe area. */
    left?: number;
    right?: number;
    width: number;
    /** How far to the right of the bubble's left edge the arrow begins. */
    arrowOffset: number;
    /** Told when the bubble is there in full. */
    onEntered?: () => void;
    onExited?: () => void;
  }
>;

/** A bubble that points down at something. Touches go through it. */
export function Popover({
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
}: PopoverProps) {
  const { colors } = useThemeRuntime().theme;
  const { paddingLeft: marginLeft, paddingRight: marginRight } = useSideSafeArea();
  const start = visible === undefined ? poses.shown : poses.before;
  const opacity = useSharedValue<number>(start[0]);
  const scale = useSharedValue<number>(start[1]);
  const offset = useSharedValue<number>(start[2]);
  const motionStyle = useAnimatedStyle(
    () => ({
      opacity: opacity.get(),
      transform: [{ translateY: offset.get() }, { scale: scale.get() }],
    }),
    [opacity, offset, scale],
  );

  const tellEnd = useEffectEvent((hasEntered: boolean) => (hasEntered ? onEntered : onExited)?.());
  useEffect(() => {
    if (visible === undefined) return;
    const { delayMs, timing } = visible ? entrance : exit;
    const pose = visible ? poses.shown : poses.after;
    const end = () => tellEnd(visible);
    const endUnlessInterrupted = (isFinished?: boolean) => {
      'worklet';
      if (isFinished) scheduleOnRN(end);
    };
    opacity.set(withDelay(delayMs, withTiming(pose[0], timing, endUnlessInterrupted)));
    scale.set(withDelay(delayMs, withTiming(pose[1], timing)));
    offset.set(withDelay(delayMs, withTiming(pose[2], timing)));
  }, [visible, opacity, scale, offset]);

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
      <Svg {...ARROW} style={[styles.arrow, { marginLeft: arrowOffset }]}>
        <Path d="M0 0H32L16 18Z" fill={colors.line.brand} />
        <Path d="M0 -2H32L16 16Z" fill={colors.background.brand} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  popover: { position: 'absolute', zIndex: 20 },
  // Covers the line between the bubble and its arrow.
  arrow: { marginTop: -1 },
});
