import { type SharedValue, useDerivedValue } from 'react-native-reanimated';
import type { ComponentStyle } from '../theme/component-records';
import { useTheme } from '../theme/theme-runtime';
import type { ThemeTokens } from '../theme/themes';

/** The current theme for worklets. It copies every token to the UI thread: for a few values, capture just those. */
export function useAnimatedTheme(): SharedValue<ThemeTokens> {
  const theme = useTheme();
  return useDerivedValue(() => theme, [theme]);
}

/** One colour of a variant style as a shared value, for worklets. */
export function useAnimatedVariantColor(
  variantStyle: ComponentStyle,
  property: 'backgroundColor' | 'borderColor',
): SharedValue<string> {
  const color = variantStyle[property] ?? 'transparent';
  return useDerivedValue(() => color, [color]);
}
