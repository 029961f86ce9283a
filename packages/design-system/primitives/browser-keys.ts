import type { KeyDownEvent } from 'react-native';

/** The container role of each item role. Arrow keys move the focus within the container. */
const groupRoles: Record<string, string> = { tab: 'tablist', radio: 'radiogroup', menuitem: 'menu' };
const arrowSteps: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

function neighbour(item: HTMLElement, step: number): HTMLElement | undefined {
  const role = item.getAttribute('role') ?? '';
  const group = item.closest(`[role=${groupRoles[role]}]`);
  const items = [...(group?.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`) ?? [])];
  return items.at((items.indexOf(item) + step) % items.length);
}

/** Adds what react-native-web's `Pressable` lacks: arrow keys in groups, and Space for roles other than button. */
export function handleControlKeyDown(event: KeyDownEvent): void {
  const { key, repeat, currentTarget, target } = event as unknown as KeyboardEvent;
  if (!(currentTarget instanceof HTMLElement) || target !== currentTarget) return;
  // Key repeat would also activate the element that the first press focused.
  if (key === 'Enter' && repeat) event.preventDefault();
  const step = arrowSteps[key];
  const next = step && neighbour(currentTarget, step);
  const isSpace = key === ' ' && currentTarget.getAttribute('role') !== 'button';
  if (!next && !isSpace) return;
  // Space and the arrow keys would scroll the page.
  event.preventDefault();
  if (next) next.focus();
  else if (!repeat) currentTarget.click();
}
