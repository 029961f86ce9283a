import { cloneElement, type ReactElement, useLayoutEffect, useState } from 'react';
import type { HostInstance } from 'react-native';
import { useWindow } from '@packages/platform/window';
import { usePopoverContext } from './popover-context';

/** Anchors the popover and opens it on press. */
export function PopoverTrigger({ render }: { render: ReactElement }) {
  const { open, setOpen, setTriggerRect } = usePopoverContext();
  const [trigger, setTrigger] = useState<HostInstance | null>(null);
  const window = useWindow();

  // `window` is a dependency because a resize or rotation moves the trigger.
  useLayoutEffect(() => {
    if (open) trigger?.measureInWindow((x, y, width, height) => setTriggerRect({ x, y, width, height }));
  }, [open, trigger, window, setTriggerRect]);

  const triggerProps = { ref: setTrigger, onPress: () => setOpen(true), 'aria-expanded': open };
  return cloneElement(render, triggerProps);
}
