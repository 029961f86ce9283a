import type { BlurViewProps as PhoneBlurViewProps } from 'expo-blur';
import { View, type ViewStyle } from 'react-native';

export type BlurViewProps = PhoneBlurViewProps;
export type { BlurTint } from 'expo-blur';

/** Whether `BlurView` blurs. Where it only tints, stacking several gains nothing. */
export const canBlur: boolean = true;

/**
 * Blurs what lies beneath. The library's own browser side also makes the colours stronger: where several blurs
 * lie over one another, a dark blue would become a bright one.
 */
export function BlurView({ intensity = 50, tint = 'default', style, ...viewProps }: BlurViewProps) {
  const shade = tint.toLowerCase().endsWith('dark') ? 25 : 249;
  const blurred = {
    backgroundColor: `rgba(${shade}, ${shade}, ${shade}, ${intensity / 200})`,
    // A browser's style, which the phone's types do not know.
    backdropFilter: `blur(${intensity / 5}px)`,
  } as ViewStyle;
  return <View {...viewProps} style={[style, blurred]} />;
}
