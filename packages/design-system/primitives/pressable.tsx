import { type ComponentProps, memo } from 'react';
import type { PressableStateCallbackType, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import type { LayoutProps } from './box';
import { useFoundation } from './foundation';
import { type SizeProps, splitProps, withoutEmpty } from './foundation-style';
import { PlatformPressable } from './platform-pressable';

export type PressableProps = ComponentProps<typeof PlatformPressable> &
  LayoutProps &
  SizeProps & { opacity?: ViewStyle['opacity'] };

/** A `Pressable` with the token props of `Box`. */
export const Pressable = memo(function Pressable({ opacity, style, ...others }: PressableProps) {
  const foundation = useFoundation();
  const [tokens, pressableProps, sizes] = splitProps(others);
  const rawStyle = withoutEmpty({ ...sizes, opacity });
  const tokenStyle = foundation.tokens({ ...tokens, display: tokens.display ?? 'flex' });
  return (
    <PlatformPressable
      {...pressableProps}
      style={(state: PressableStateCallbackType) => [
        rawStyle,
        tokenStyle,
        typeof style === 'function' ? style(state) : style,
      ]}
    />
  );
});

export const AnimatedPressable = Animated.createAnimatedComponent(Pressable);
