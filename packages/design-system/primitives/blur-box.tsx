import type { BlurViewProps } from 'expo-blur';
import { type ComponentType, lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { useThemeName } from '../theme/theme-runtime';

/** Loaded on first use. If the import fails, blurred boxes render as plain views. */
const BlurView = lazy<ComponentType<BlurViewProps>>(async () => {
  try {
    return { default: (await import('expo-blur')).BlurView };
  } catch {
    return { default: () => null };
  }
});

/** A view that blurs what is behind it, under its children. */
export function BlurBox({
  amount,
  intensity = Math.min(amount * 0.4, 40),
  tint,
  blurTarget,
  children,
  style,
  ...props
}: BlurViewProps & { amount: number }) {
  const themeName = useThemeName();
  return (
    // BlurView ignores the border radius, so the wrapper clips it.
    <View {...props} style={[styles.clipped, style]}>
      <Suspense fallback={null}>
        <BlurView
          blurTarget={blurTarget}
          intensity={intensity}
          tint={tint ?? themeName}
          // Android's default method only tints.
          blurMethod="dimezisBlurView"
          style={StyleSheet.absoluteFill}
        />
      </Suspense>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ clipped: { overflow: 'hidden' } });
