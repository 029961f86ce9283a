import { focusView } from './accessibility';

/** What may take the focus: the title of a screen, and all that the keyboard can reach. */
const TARGETS = 'h1, a, button, input, [tabindex="0"]';

/** Moves the focus to the first target within an element that takes it. Hidden ones don't. */
export const focusFirst = (element: Element | null): boolean =>
  [...(element?.querySelectorAll<HTMLElement>(TARGETS) ?? [])].some((target) => {
    focusView(target as never);
    return target === document.activeElement;
  });

/** `focusFirst` for a screen whose code may still be loading. The returned function stops the wait. */
export function focusFirstWhenRendered(screen: Element): () => void {
  const observer = new MutationObserver(() => {
    if (screen.contains(document.activeElement) || focusFirst(screen)) observer.disconnect();
  });
  if (!focusFirst(screen)) observer.observe(screen, { childList: true, subtree: true });
  return () => observer.disconnect();
}

/** Whatever asks for the focus by itself comes first, even if a little later. */
const PATIENCE_MS = 400;

/**
 * Called when a control goes. A browser drops the focus with it, and a screen reader would begin again at the top:
 * instead, what came next to the control or took its place gets the focus.
 */
export function passFocusOn(control: Element): void {
  if (control !== document.activeElement) return;
  const places: { parent: Element; next: Element | null }[] = [];
  for (let part = control; part.parentElement; part = part.parentElement)
    places.push({ parent: part.parentElement, next: part.nextElementSibling });

  setTimeout(() => {
    if (document.activeElement !== document.body) return;
    const left = places.filter(({ parent }) => parent.isConnected);
    left.some(({ parent, next }) => focusFirst(next) || focusFirst(parent));
  }, PATIENCE_MS);
}
