import { Easing, useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { componentStyle } from '../../theme/component-style';
import type { ThemeTokens } from '../../theme/themes';
import { usePressScale } from '../use-press-scale';
import type { ButtonVariant } from './button-styles';
import { interpolateShadowAlpha } from './pressed-shadow';

/** The timing of a button's colour and shadow transitions. */
export const pressTiming = { duration: 220, easing: Easing.bezier(0, 0, 0.2, 1) };

type Options = Parameters<typeof usePressScale>[0] & { theme: ThemeTokens; variant: ButtonVariant };

/** The press scale and shadow fade that `Button` and `IconButton` share. */
export function usePressEffects({ theme, variant, ...options }: Options) {
  const { pressed, scale, handlers } = usePressScale(options);
  const pressProgress = useDerivedValue(() => withTiming(pressed ? 1 : 0, pressTiming), [pressed]);
  // Read outside the worklet, which would otherwise copy the whole theme to the UI thread.
  const { boxShadow } = componentStyle(theme, `button/variant/${variant}/root/pressed`);

  const effectStyle = useAnimatedStyle(() => {
    const transform = [{ scale: scale.get() }];
    return boxShadow
      ? { transform, boxShadow: interpolateShadowAlpha(boxShadow, pressProgress.get()) }
      : { transform };
  }, [boxShadow, scale, pressProgress]);

  return { pressed, handlers, effectStyle };
}
