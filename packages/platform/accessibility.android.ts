import { useEffect, useState } from 'react';
import { AccessibilityInfo, type HostInstance } from 'react-native';

export const isReduceMotion = (): Promise<boolean> => AccessibilityInfo.isReduceMotionEnabled();

export function onReduceMotionChange(listener: (isReduced: boolean) => void): () => void {
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', listener);
  return () => subscription.remove();
}

export const isReduceTransparency = (): Promise<boolean> => AccessibilityInfo.isReduceTransparencyEnabled();

export function onReduceTransparencyChange(listener: (isReduced: boolean) => void): () => void {
  const subscription = AccessibilityInfo.addEventListener('reduceTransparencyChanged', listener);
  return () => subscription.remove();
}

/** False until the phone has answered. A failed read leaves it so. */
function useSetting(
  read: () => Promise<boolean>,
  onChange: (listener: (value: boolean) => void) => () => void,
): boolean {
  const [value, setValue] = useState(false);
  useEffect(() => {
    const stop = onChange(setValue);
    read().then(setValue, () => {});
    return stop;
  }, [read, onChange]);
  return value;
}

export const useReduceMotion = (): boolean => useSetting(isReduceMotion, onReduceMotionChange);

export const useReduceTransparency = (): boolean =>
  useSetting(isReduceTransparency, onReduceTransparencyChange);

export function focusView(view: HostInstance | null | undefined): void {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

export const announce = (text: string): void =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
