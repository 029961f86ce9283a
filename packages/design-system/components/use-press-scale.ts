/*
 * Tracks whether a control is pressed and turns that into a springing scale. The caller has to
 * attach `handlers` to its pressable and use `scale` in an animated style.
 */
import { useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { useDerivedValue, withSpring } from 'react-native-reanimated';
import { BUTTON_SPRING_CONFIG, SCALE_EFFECTS } from '../typography/motion';

type PressHandler = ((event: GestureResponderEvent) => void) | null;
type Options = { isScaled: boolean; onPressIn?: PressHandler; onPressOut?: PressHandler };

/** A control's pressed state, and the spring that scales it down while pressed. */
export function usePressScale({ isScaled, onPressIn, onPressOut }: Options) {
  const [pressed, setPressed] = useState(false);
  // Without `isScaled` the scale stays at its `none` value, but `pressed` still changes.
  const target = pressed && isScaled ? SCALE_EFFECTS.down : SCALE_EFFECTS.none;
  const scale = useDerivedValue(() => withSpring(target, BUTTON_SPRING_CONFIG), [target]);

  // These wrap the caller's handlers, which may be null or absent and run after the state is set.
  const handlers = {
    onPressIn: (event: GestureResponderEvent) => {
      setPressed(true);
      onPressIn?.(event);
    },
    onPressOut: (event: GestureResponderEvent) => {
      setPressed(false);
      onPressOut?.(event);
    },
  };
  return { pressed, scale, handlers };
}
