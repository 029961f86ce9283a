/*
 * Resolves token props to a style and hands the remaining props to the platform's pressable. Raw
 * sizes and opacity come first, then the token style, then the caller's `style`, which may depend
 * on the pressed state and overrides both.
 */
import { type ComponentProps, memo } from 'react';
import type { PressableStateCallbackType, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useThemeName } from '../theme/theme-runtime';
import type { LayoutProps } from './box';
import { type SizeProps, splitProps, withoutEmpty } from './foundation-style';
import { PlatformPressable } from './platform-pressable';
import { tokenStyle } from './token-style';

export type PressableProps = ComponentProps<typeof PlatformPressable> &
  LayoutProps &
  SizeProps & { opacity?: ViewStyle['opacity'] };

/** A `Pressable` with the token props of `Box`. */
export const Pressable = memo(function Pressable({ opacity, style, ...others }: PressableProps) {
  const themeName = useThemeName();
  const [tokens, pressableProps, sizes] = splitProps(others);
  // An `opacity` of 0 is dropped here like a size of 0.
  const rawStyle = withoutEmpty({ ...sizes, opacity });
  // Set among the tokens, so the default is part of the cached style and an explicit `display`
  // replaces it.
  const foundation = tokenStyle(themeName, { ...tokens, display: tokens.display ?? 'flex' });
  return (
    <PlatformPressable
      {...pressableProps}
      style={(state: PressableStateCallbackType) => [
        rawStyle,
        foundation,
        typeof style === 'function' ? style(state) : style,
      ]}
    />
  );
});

export const AnimatedPressable = Animated.createAnimatedComponent(Pressable);
