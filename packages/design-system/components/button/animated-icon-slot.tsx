/*
 * One spring value, driven by `visible`, sets the slot's width, gap, opacity and scale together,
 * so the space beside the label opens and closes with the icon.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  withSpring,
} from 'react-native-reanimated';
import { BUTTON_SPRING_CONFIG } from '../../typography/motion';

type Props = {
  children: ReactNode;
  visible: boolean;
  iconSize: number;
  iconCellHeight: number;
  /** The gap to the label. It collapses with the icon. */
  gap: number;
  position: 'start' | 'end';
};

/** Wraps a button's icon and springs between its width and zero. */
export function AnimatedIconSlot({ children, visible, iconSize, iconCellHeight, gap, position }: Props) {
  const progress = useDerivedValue(() => withSpring(visible ? 1 : 0, BUTTON_SPRING_CONFIG), [visible]);

  const animatedStyle = useAnimatedStyle(() => {
    const opened = progress.get();
    // The icon stays invisible for the first half of the opening: at 0.5 it has opacity 0 and
    // scale 0.7, at 0.75 opacity 0.5 and scale 0.85. The clamp holds the opacity at 1 if the
    // spring overshoots, though the width follows it.
    const shown = interpolate(opened, [0.5, 1], [0, 1], Extrapolation.CLAMP);
    return {
      width: iconSize * opened,
      [position === 'start' ? 'marginEnd' : 'marginStart']: gap * opened,
      opacity: shown,
      transform: [{ scale: 0.7 + 0.3 * shown }],
    };
  }, [progress, iconSize, gap, position]);

  return (
    <Animated.View style={[styles.slot, { minHeight: iconCellHeight }, animatedStyle]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  slot: { overflow: 'hidden', justifyContent: 'center' },
});
