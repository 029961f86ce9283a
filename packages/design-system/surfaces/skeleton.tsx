import { type PropsWithChildren, useEffect } from 'react';
import { type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { StyleSheet } from 'react-native-unistyles';

/** Holds the shapes of what is still loading. They pulse together. */
export function SkeletonGroup({ children, style }: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) {
  const opacity = useSharedValue(0.4);
  useEffect(() => {
    opacity.set(withRepeat(withTiming(0.9, { duration: 1000, easing: Easing.inOut(Easing.ease) }), -1, true));
  }, [opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[style, pulse]}>{children}</Animated.View>;
}

type SkeletonBoneProps = {
  width?: DimensionValue;
  height?: DimensionValue;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
};

/** One grey block in the shape of what will stand there. Screen readers pass over it. */
export function SkeletonBone({ width, height, borderRadius = 8, style }: SkeletonBoneProps) {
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

const styles = StyleSheet.create((theme) => ({ bone: { backgroundColor: theme.colors.line.accent } }));
