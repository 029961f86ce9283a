import type { KeyDownEvent } from 'react-native';

/** What holds the items of a role: the arrow keys move between them. */
const groupRoles: Record<string, string> = { tab: 'tablist', radio: 'radiogroup', menuitem: 'menu' };
const arrowSteps: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

function neighbour(item: HTMLElement, step: number): HTMLElement | undefined {
  const role = item.getAttribute('role') ?? '';
  const group = item.closest(`[role=${groupRoles[role]}]`);
  const items = [...(group?.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`) ?? [])];
  return items.at((items.indexOf(item) + step) % items.length);
}

/** The keys that a browser's pressable leaves out: it knows Enter, and the space bar for buttons alone. */
export function keyPressed(event: KeyDownEvent): void {
  const { key, repeat, currentTarget, target } = event as unknown as KeyboardEvent;
  if (!(currentTarget instanceof HTMLElement) || target !== currentTarget) return;
  // Whatever a press brings to the focus would be pressed as well while the key is held.
  if (key === 'Enter' && repeat) event.preventDefault();
  const step = arrowSteps[key];
  const next = step && neighbour(currentTarget, step);
  const isSpace = key === ' ' && currentTarget.getAttribute('role') !== 'button';
  if (!next && !isSpace) return;
  // The page would scroll.
  event.preventDefault();
  if (next) next.focus();
  else if (!repeat) currentTarget.click();
}
