import { type SharedValue, useDerivedValue } from 'react-native-reanimated';
import type { ComponentStyle } from '../theme/component-records';

/** A colour of a component's look, for functions that run on the UI thread. It changes with the component's state. */
export function useAnimatedVariantColor(
  variantStyle: ComponentStyle,
  property: 'backgroundColor' | 'borderColor',
): SharedValue<string> {
  const color = variantStyle[property] ?? 'transparent';
  return useDerivedValue(() => color, [color]);
}
