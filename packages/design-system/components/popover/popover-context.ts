/*
 * Holds the settings and open state that the parts of one popover share through React context.
 * `withDefaults` completes a partial set of settings, and `usePopoverContext` gives the parts
 * access to the result.
 */
import { createContext, use } from 'react';
import type { PositionSettings, Rect } from './anchored-position';

export type PopoverSettings = PositionSettings & {
  hideArrow: boolean;
  hideDismissButton: boolean;
  /** Whether a touch outside the panel closes it. */
  dismissible: boolean;
  closeAccessibilityLabel: string;
  reduceMotion: boolean;
  useFullWindowOverlay: boolean;
};

const defaultSettings: PopoverSettings = {
  placement: 'bottom',
  offset: 9,
  alignOffset: 0,
  avoidCollisions: true,
  collisionPadding: 12,
  width: 'content',
  sameWidth: false,
  hideArrow: false,
  hideDismissButton: false,
  dismissible: true,
  closeAccessibilityLabel: 'Close popover',
  reduceMotion: false,
  useFullWindowOverlay: true,
};

/** Not a plain spread: a setting passed as `undefined` would replace its default. */
export const withDefaults = (settings: Partial<PopoverSettings>): PopoverSettings => ({
  ...defaultSettings,
  ...Object.fromEntries(Object.entries(settings).filter(([, value]) => value !== undefined)),
});

/**
 * `triggerRect` is null until the trigger has been measured, and until then no position can be
 * calculated.
 */
type PopoverState = PopoverSettings & {
  id: string;
  open: boolean;
  setOpen: (open: boolean) => void;
  triggerRect: Rect | null;
  setTriggerRect: (rect: Rect) => void;
};

/**
 * The null default lets the hook detect a missing provider and throw, instead of handing out
 * settings that belong to no popover.
 */
export const PopoverContext = createContext<PopoverState | null>(null);

export function usePopoverContext(): PopoverState {
  const popover = use(PopoverContext);
  if (!popover) throw new Error('Popover components must be used within <Popover>');
  return popover;
}
