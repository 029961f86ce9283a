/*
 * Adds closing the surrounding popover to a pressable element supplied by the caller.
 */
import { cloneElement, type ReactElement } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { usePopoverContext } from './popover-context';

type Pressed = { onPress?: ((event: GestureResponderEvent) => void) | null };

/** Closes the popover after the element's own `onPress`. */
export function PopoverDismiss({ render }: { render: ReactElement<Pressed> }) {
  const { setOpen } = usePopoverContext();
  const onPress = (event: GestureResponderEvent) => {
    render.props.onPress?.(event);
    setOpen(false);
  };
  // Cloning keeps the element's other props and replaces just `onPress`.
  return cloneElement(render, { onPress });
}
