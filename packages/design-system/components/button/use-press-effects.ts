import { Easing, useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { componentStyle } from '../../theme/component-style';
import type { ThemeTokens } from '../../theme/themes';
import { usePressScale } from '../use-press-scale';
import type { ButtonVariant } from './button-styles';
import { interpolateShadowAlpha } from './pressed-shadow';

/** How a button's colours and inner shadow follow a press. */
export const pressTiming = { duration: 220, easing: Easing.bezier(0, 0, 0.2, 1) };

type Options = Parameters<typeof usePressScale>[0] & { theme: ThemeTokens; variant: ButtonVariant };

/** What a button and an icon button do alike while they are pressed. */
export function usePressEffects({ theme, variant, ...options }: Options) {
  const { pressed, scale, handlers } = usePressScale(options);
  const pressProgress = useDerivedValue(() => withTiming(pressed ? 1 : 0, pressTiming), [pressed]);
  // Read here, since the UI thread would need a copy of the whole theme for it.
  const { boxShadow } = componentStyle(theme, `button/variant/${variant}/root/pressed`);

  const effectStyle = useAnimatedStyle(() => {
    const transform = [{ scale: scale.get() }];
    return boxShadow
      ? { transform, boxShadow: interpolateShadowAlpha(boxShadow, pressProgress.get()) }
      : { transform };
  }, [boxShadow, scale, pressProgress]);

  return { pressed, handlers, effectStyle };
}
