import type { Page } from '@playwright/test';

export type Point = [x: number, y: number];

/** Moves a finger, which then rests, so that only the way counts and not the speed. */
export async function drag(page: Page, from: Point, to: Point, whileHeld?: () => Promise<void>) {
  const cdp = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    cdp.send('Input.dispatchTouchEvent', { type, touchPoints });
  const steps = Math.ceil(Math.hypot(to[0] - from[0], to[1] - from[1]) / 5);
  const at = (step: number) => ({
    x: from[0] + ((to[0] - from[0]) * step) / steps,
    y: from[1] + ((to[1] - from[1]) * step) / steps,
  });
  await send('touchStart', [{ x: from[0], y: from[1] }]);
  for (let step = 1; step <= steps; step++) await send('touchMove', [at(step)]);
  await page.waitForTimeout(100);
  await whileHeld?.();
  await send('touchEnd', []);
}
