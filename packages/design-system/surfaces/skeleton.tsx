import { createContext, type PropsWithChildren, use, useEffect } from 'react';
import { type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { createStyles } from '../theme/create-styles';

const InViewContext = createContext(true);

/** Stops the pulse of the skeletons inside while they are out of view: it would keep the UI thread busy every frame. */
export function SkeletonVisibility({ isInView, children }: PropsWithChildren<{ isInView: boolean }>) {
  const isParentInView = use(InViewContext);
  return <InViewContext value={isParentInView && isInView}>{children}</InViewContext>;
}

const DIM = 0.4;
const BRIGHT = 0.9;

/** Pulses the bones inside it in step. */
export function SkeletonGroup({ children, style }: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) {
  const isInView = use(InViewContext);
  const opacity = useSharedValue(DIM);
  useEffect(() => {
    if (!isInView) return;
    opacity.set(
      withRepeat(withTiming(BRIGHT, { duration: 1000, easing: Easing.inOut(Easing.ease) }), -1, true),
    );
    // Assigning a value cancels the animation. The next pulse swings between this value and the bright one.
    return () => opacity.set(DIM);
  }, [opacity, isInView]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[style, pulse]}>{children}</Animated.View>;
}

type SkeletonBoneProps = {
  width?: DimensionValue;
  height?: DimensionValue;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
};

/** A placeholder block, hidden from screen readers. */
export function SkeletonBone({ width, height, borderRadius = 8, style }: SkeletonBoneProps) {
  const styles = useStyles();
  return (
    <View
      accessible={false}
      accessibilityElementsHidden
      importantForAccessibility="no-hide-descendants"
      aria-hidden
      style={[styles.bone, { width, height, borderRadius }, style]}
    />
  );
}

const useStyles = createStyles((theme) => ({ bone: { backgroundColor: theme.colors.line.accent } }));
