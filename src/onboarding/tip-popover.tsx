import { useEffect } from 'react';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslation } from '@/i18n';
import { Box, StyleSheet, Text, useBottomSafeArea, useThemeRuntime } from '@design-system';

/** Where each tip stands and points, in points from the side of the screen that it keeps to. */
export const tips = {
  userSettings: {
    side: 'left',
    width: 260,
    arrowOffset: 21,
    text: 'onboarding.settingsPopover',
    variant: 'label2',
    testID: 'user-settings-popover',
  },
  savedPlaces: {
    side: 'right',
    width: 247,
    arrowOffset: 194,
    text: 'onboarding.savedPlacesPopover',
    variant: 'label2',
    testID: 'saved-places-popover',
  },
  displayPreference: {
    side: 'left',
    width: 249,
    arrowOffset: 21,
    text: 'preferences.display.tooltip',
    variant: 'body1',
    testID: 'display-preference-popover',
  },
} as const;

export type TipName = keyof typeof tips;

const TOOLBAR_HEIGHT = 64;
const SIDE_GAP = 12;
const ARROW = { width: 32, height: 18 };

const entrance = { delayMs: 500, timing: { duration: 500, easing: Easing.out(Easing.back(1.2)) } };
const exit = { delayMs: 0, timing: { duration: 320, easing: Easing.in(Easing.quad) } };

/** Opacity, scale, and how far below its place the tip is drawn. */
const poses = { before: [0, 0.9, 10], shown: [1, 1, 0], after: [0, 0.92, 6] } as const;

type TipPopoverProps = {
  tip: TipName;
  /** Whether it comes and stays, or goes. */
  isVisible: boolean;
  /** Told when the tip is there in full. */
  onEntered?: () => void;
  onExited: () => void;
};

/** A bubble over the toolbar that points at one of its buttons. Touches go through it. */
export function TipPopover({ tip, isVisible, onEntered, onExited }: TipPopoverProps) {
  const { t } = useTranslation();
  const { colors } = useThemeRuntime().theme;
  const bottom = useBottomSafeArea({ androidExtra: TOOLBAR_HEIGHT });
  const { side, width, arrowOffset, text, variant, testID } = tips[tip];

  const opacity = useSharedValue<number>(poses.before[0]);
  const scale = useSharedValue<number>(poses.before[1]);
  const offset = useSharedValue<number>(poses.before[2]);
  const motionStyle = useAnimatedStyle(
    () => ({
      opacity: opacity.get(),
      transform: [{ translateY: offset.get() }, { scale: scale.get() }],
    }),
    [opacity, offset, scale],
  );

  useEffect(() => {
    const { delayMs, timing } = isVisible ? entrance : exit;
    const pose = isVisible ? poses.shown : poses.after;
    const onEnd = isVisible ? onEntered : onExited;
    scale.set(withDelay(delayMs, withTiming(pose[1], timing)));
    offset.set(withDelay(delayMs, withTiming(pose[2], timing)));
    const tell = (isFinished?: boolean) => {
      'worklet';
      if (isFinished && onEnd) scheduleOnRN(onEnd);
    };
    opacity.set(withDelay(delayMs, withTiming(pose[0], timing, tell)));
  }, [isVisible, onEntered, onExited, opacity, scale, offset]);

  return (
    <Animated.View
      testID={testID}
      accessible
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      pointerEvents="none"
      needsOffscreenAlphaCompositing
      style={[styles.tip, { bottom, [side]: SIDE_GAP, width }, motionStyle]}
    >
      <Box backgroundColor="brand" borderColor="brand" borderWidth="thin" borderRadius="md" spacing="4">
        <Text variant={variant} color="on-color">
          {t(text)}
        </Text>
      </Box>
      <Svg {...ARROW} style={[styles.arrow, { marginLeft: arrowOffset }]}>
        <Path d="M0 0H32L16 18Z" fill={colors.line.brand} />
        <Path d="M0 -2H32L16 16Z" fill={colors.background.brand} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  tip: { position: 'absolute', zIndex: 20 },
  // Covers the line between the bubble and its arrow.
  arrow: { marginTop: -1 },
});
