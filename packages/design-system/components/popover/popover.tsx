/*
 * Owns the open state and the trigger's rectangle, and hands both to the children through context
 * together with the settings. When the popover opens, one effect tells the caller and another
 * announces its id to the popover layer, where the other popovers listen and close themselves.
 */
import { type ReactNode, useEffect, useId, useRef, useState } from 'react';
import { useControllableState } from '../use-controllable-state';
import type { Rect } from './anchored-position';
import { PopoverContext, type PopoverSettings, withDefaults } from './popover-context';
import { notifyPopoverOpened, subscribeToPopoverLayer } from './popover-layer';

export type PopoverProps = Partial<PopoverSettings> & {
  /** Usually one `PopoverTrigger` and one `PopoverContent`. */
  children?: ReactNode;
  /** Makes the popover controlled. */
  open?: boolean;
  defaultOpen?: boolean;
  onOpenChange?: (open: boolean) => void;
  onOpen?: () => void;
  onClose?: () => void;
};

/** A panel that floats beside its trigger. Of all popovers in the application at most one is open. */
export function Popover({
  children,
  open: givenOpen,
  defaultOpen = false,
  onOpenChange,
  onOpen,
  onClose,
  ...settings
}: PopoverProps) {
  const id = useId();
  const [triggerRect, setTriggerRect] = useState<Rect | null>(null);
  const [open, setOpen] = useControllableState({
    value: givenOpen,
    defaultValue: defaultOpen,
    onChange: onOpenChange,
  });

  // Starts at the initial state, so mounting already open calls nothing, and an effect rerun
  // caused by a new callback is ignored as well.
  const wasOpen = useRef(open);
  useEffect(() => {
    if (wasOpen.current === open) return;
    wasOpen.current = open;
    (open ? onOpen : onClose)?.();
  }, [open, onOpen, onClose]);

  useEffect(() => {
    if (open) notifyPopoverOpened(id);
  }, [open, id]);

  useEffect(
    () =>
      subscribeToPopoverLayer((openedId) => {
        // Comparing ids keeps a popover from closing on its own announcement.
        if (open && openedId !== id) setOpen(false);
      }),
    [open, id, setOpen],
  );

  return (
    <PopoverContext value={{ ...withDefaults(settings), id, open, setOpen, triggerRect, setTriggerRect }}>
      {children}
    </PopoverContext>
  );
}
