import { createStrayPressCheck } from './stray-press';

/**
 * Suppresses clicks that nobody meant: the second one of a double click when it hits another control, and the one that a
 * browser fires after a mouse drag, which would press the control where the drag began. Keyboard clicks have no position
 * and pass.
 */
export function preventStrayClicks(element: HTMLElement): () => void {
  const maxClickDistance = 10;
  const isStrayPress = createStrayPressCheck();
  let start = { x: 0, y: 0 };
  const recordStart = ({ clientX: x, clientY: y }: PointerEvent) => {
    start = { x, y };
  };
  const check = (event: MouseEvent) => {
    if (event.detail === 0) return;
    const { clientX: x, clientY: y, timeStamp: timeMs } = event;
    const isDrag = Math.hypot(x - start.x, y - start.y) > maxClickDistance;
    // react-native-web gives each pressable view a tab index.
    const control = (event.target as Element).closest('[tabindex], button, a, input');
    if (!isDrag && !isStrayPress({ x, y, timeMs, control })) return;
    event.stopPropagation();
    event.preventDefault();
  };
  element.addEventListener('pointerdown', recordStart, true);
  element.addEventListener('click', check, true);
  return () => {
    element.removeEventListener('pointerdown', recordStart, true);
    element.removeEventListener('click', check, true);
  };
}

/** Focus and find-in-page scroll even `overflow: hidden` boxes, which would leave a page displaced. */
export function undoStrayScrolling(element: HTMLElement): () => void {
  const undo = ({ target }: Event) => {
    if (target instanceof Element && getComputedStyle(target).overflow === 'hidden') target.scrollTo(0, 0);
  };
  element.addEventListener('scroll', undo, true);
  return () => element.removeEventListener('scroll', undo, true);
}
