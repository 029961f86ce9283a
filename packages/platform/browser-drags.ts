/**
 * A browser fires a click after a mouse drag, which would press the control where the drag began. Keyboard clicks have
 * no position and pass.
 */
export function preventClicksAfterDrags(element: HTMLElement): () => void {
  const maxClickDistance = 10;
  let start = { x: 0, y: 0 };
  const recordStart = ({ clientX: x, clientY: y }: PointerEvent) => {
    start = { x, y };
  };
  const check = (event: MouseEvent) => {
    const distance = Math.hypot(event.clientX - start.x, event.clientY - start.y);
    if (event.detail === 0 || distance <= maxClickDistance) return;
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
