import type { BlurViewProps as PhoneBlurViewProps } from 'expo-blur';
import { View, type ViewStyle } from 'react-native';

export type BlurViewProps = PhoneBlurViewProps;
export type { BlurTint } from 'expo-blur';

/** Whether `BlurView` blurs. Where it only tints, stacking several gains nothing. */
export const canBlur: boolean = true;

/** Not expo-blur's web view: it adds `saturate()`, which turns dark blue bright where blurs are stacked. */
export function BlurView({ intensity = 50, tint = 'default', style, ...viewProps }: BlurViewProps) {
  const shade = tint.toLowerCase().endsWith('dark') ? 25 : 249;
  const blurred = {
    backgroundColor: `rgba(${shade}, ${shade}, ${shade}, ${intensity / 200})`,
    // CSS that React Native's style types lack.
    backdropFilter: `blur(${intensity / 5}px)`,
  } as ViewStyle;
  return <View {...viewProps} style={[style, blurred]} />;
}
