import { focusView } from './accessibility';

/** A screen's title, and everything in the tab order. */
const TARGETS = 'h1, a, button, input, [tabindex="0"]';

/** Focuses the first target inside an element that accepts focus. Hidden ones do not. */
const focusFirst = (element: Element | null): boolean =>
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

/** Gives a view that focuses itself on mount the time to do so first. */
const REFOCUS_DELAY_MS = 400;
let refocus: ReturnType<typeof setTimeout> | undefined;

/**
 * Call it when a view unmounts. If the focus is inside, the browser would reset it to the top of the page; this moves it
 * to the view's neighbour or replacement.
 */
export function passFocusOn(view: Element): void {
  if (!view.contains(document.activeElement)) return;
  const ancestors: { parent: Element; next: Element | null }[] = [];
  for (let part = view; part.parentElement; part = part.parentElement)
    ancestors.push({ parent: part.parentElement, next: part.nextElementSibling });

  // A call that still waits is out of date: it would move the focus to the neighbour of an earlier view.
  clearTimeout(refocus);
  refocus = setTimeout(() => {
    if (document.activeElement !== document.body) return;
    const stillMounted = ancestors.filter(({ parent }) => parent.isConnected);
    stillMounted.some(({ parent, next }) => focusFirst(next) || focusFirst(parent));
  }, REFOCUS_DELAY_MS);
}
