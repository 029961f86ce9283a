import { cloneElement, type ReactElement, useLayoutEffect, useState } from 'react';
import type { HostInstance } from 'react-native';
import { useWindow } from '@platform/window';
import { usePopoverContext } from './popover-context';

/** The element beside which the popover opens when it is pressed. */
export function PopoverTrigger({ render }: { render: ReactElement }) {
  const { open, setOpen, setTriggerRect } = usePopoverContext();
  const [trigger, setTrigger] = useState<HostInstance | null>(null);
  const window = useWindow();

  // Measured anew when the window changes, since the trigger may then stand elsewhere.
  useLayoutEffect(() => {
    if (open) trigger?.measureInWindow((x, y, width, height) => setTriggerRect({ x, y, width, height }));
  }, [open, trigger, window, setTriggerRect]);

  const triggerProps = { ref: setTrigger, onPress: () => setOpen(true), 'aria-expanded': open };
  return cloneElement(render, triggerProps);
}
