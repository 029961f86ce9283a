import { useEffect, useState } from 'react';
import { AccessibilityInfo, type HostInstance } from 'react-native';

/** Keyed by the setting's AccessibilityInfo change event. */
const settings = {
  reduceMotionChanged: () => AccessibilityInfo.isReduceMotionEnabled(),
  reduceTransparencyChanged: () => AccessibilityInfo.isReduceTransparencyEnabled(),
};

/** False until the native read resolves, and when it fails. */
function useSetting(changeEvent: keyof typeof settings): boolean {
  const [isOn, setIsOn] = useState(false);
  useEffect(() => {
    const subscription = AccessibilityInfo.addEventListener(changeEvent, setIsOn);
    settings[changeEvent]().then(setIsOn, () => {});
    return () => subscription.remove();
  }, [changeEvent]);
  return isOn;
}

export const useReduceMotion = (): boolean => useSetting('reduceMotionChanged');

export const useReduceTransparency = (): boolean => useSetting('reduceTransparencyChanged');

/** On a timer: sent in the task that mounts the view, the event would reach Android first and be dropped. */
export function focusView(view: HostInstance | null | undefined): void {
  if (view) setTimeout(() => AccessibilityInfo.sendAccessibilityEvent(view, 'focus'));
}

export const announce = (text: string): void =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });

/** Android reads `accessibilityHint` and `accessibilityValue` by itself. */
export function describeView(
  _view: HostInstance | null | undefined,
  _description: string | undefined,
): void {}
