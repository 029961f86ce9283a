import { createContext, use } from 'react';
import type { Alignment, Insets, PanelWidth, Placement, Rect } from './anchored-position';

export type PopoverSettings = {
  /** The side of the trigger on which the panel opens. */
  placement: Placement;
  align?: Alignment;
  /** The gap between trigger and panel, in points. An arrow comes on top of it. */
  offset: number;
  alignOffset: number;
  avoidCollisions: boolean;
  /** What is kept free at the edges of the window, in points. */
  collisionPadding: number;
  width: PanelWidth;
  /** Makes the panel as wide as its trigger. */
  sameWidth: boolean;
  hideArrow: boolean;
  hideDismissButton: boolean;
  /** Whether a touch outside the panel closes it. */
  dismissible: boolean;
  closeAccessibilityLabel: string;
  reduceMotion: boolean;
  useFullWindowOverlay: boolean;
  insets?: Partial<Insets>;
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

type PopoverState = PopoverSettings & {
  id: string;
  open: boolean;
  setOpen: (open: boolean) => void;
  triggerRect: Rect | null;
  setTriggerRect: (rect: Rect) => void;
};

export const PopoverContext = createContext<PopoverState | null>(null);

export function usePopoverContext(): PopoverState {
  const popover = use(PopoverContext);
  if (!popover) throw new Error('Popover components must be used within <Popover>');
  return popover;
}
