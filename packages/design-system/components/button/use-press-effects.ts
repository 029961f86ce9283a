import { Easing, useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { useAnimatedTheme } from '../../primitives/animated-theme';
import type { ComponentStyle } from '../../theme/component-records';
import { usePressScale } from '../use-press-scale';
import type { ButtonVariant } from './button-styles';
import { interpolateShadowAlpha } from './pressed-shadow';

/** How a button's colours and inner shadow follow a press. */
export const pressTiming = { duration: 220, easing: Easing.bezier(0, 0, 0.2, 1) };

type Options = Parameters<typeof usePressScale>[0] & { variant: ButtonVariant };

/** What a button and an icon button do alike while they are pressed. */
export function usePressEffects({ variant, ...options }: Options) {
  const { pressed, scale, handlers } = usePressScale(options);
  const pressProgress = useDerivedValue(() => withTiming(pressed ? 1 : 0, pressTiming), [pressed]);
  const theme = useAnimatedTheme();
  const shadowPath = `button/variant/${variant}/root/pressed`;

  const effectStyle = useAnimatedStyle(() => {
    const components: Record<string, ComponentStyle | undefined> = theme.get().components;
    const shadow = components[shadowPath]?.boxShadow;
    const transform = [{ scale: scale.get() }];
    return shadow
      ? { transform, boxShadow: interpolateShadowAlpha(shadow, pressProgress.get()) }
      : { transform };
  }, [shadowPath, theme, scale, pressProgress]);

  return { pressed, handlers, effectStyle };
}
