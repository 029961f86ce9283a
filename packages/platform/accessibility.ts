import { useSyncExternalStore } from 'react';
import type { HostInstance } from 'react-native';

const REDUCE_MOTION = '(prefers-reduced-motion: reduce)';
const REDUCE_TRANSPARENCY = '(prefers-reduced-transparency: reduce)';

const onChangeOf = (query: string) => (listener: () => void) => {
  const media = matchMedia(query);
  media.addEventListener('change', listener);
  return () => media.removeEventListener('change', listener);
};
const onReduceMotionChange = onChangeOf(REDUCE_MOTION);
const onReduceTransparencyChange = onChangeOf(REDUCE_TRANSPARENCY);

export const useReduceMotion = (): boolean =>
  useSyncExternalStore(onReduceMotionChange, () => matchMedia(REDUCE_MOTION).matches);

export const useReduceTransparency = (): boolean =>
  useSyncExternalStore(onReduceTransparencyChange, () => matchMedia(REDUCE_TRANSPARENCY).matches);

/** Moves the screen reader's focus to a view. */
export function focusView(view: HostInstance | null | undefined): void {
  // In react-native-web a view's ref is its DOM element.
  const element = view as unknown as HTMLElement | null | undefined;
  if (!element) return;
  if (element.tabIndex < 0 && !element.hasAttribute('tabindex')) element.tabIndex = -1;
  element.focus();
}

/** Gives a view the hint that react-native-web drops: it passes on neither `accessibilityHint` nor `aria-description`. */
export function describeView(view: HostInstance | null | undefined, description: string | undefined): void {
  const element = view as unknown as HTMLElement | null | undefined;
  if (description) element?.setAttribute('aria-description', description);
  else element?.removeAttribute('aria-description');
}

/** Long enough for any screen reader to pick an announcement up. */
const ANNOUNCEMENT_MS = 5000;

let liveRegion: HTMLElement | undefined;

/** Queues a screen reader announcement without interrupting the current one. */
export function announce(text: string): void {
  liveRegion ??= document.createElement('div');
  if (!liveRegion.isConnected) {
    liveRegion.setAttribute('aria-live', 'polite');
    // Off screen, not `hidden`: a hidden live region is never announced.
    liveRegion.style.cssText = 'position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
    document.body.append(liveRegion);
  }
  // A new element each time, so that a repeated text is announced again.
  const message = document.createElement('p');
  message.textContent = text;
  liveRegion.replaceChildren(message);
  // Once spoken, it would still be found at the end of the page.
  setTimeout(() => message.remove(), ANNOUNCEMENT_MS);
}
