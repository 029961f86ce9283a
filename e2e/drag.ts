import type { Page } from '@playwright/test';

export type Point = [x: number, y: number];
type EndEvent = 'touchEnd' | 'touchCancel';

// Each step takes a frame. Short ones are needed only until the competing gestures have settled which of them activates.
const ACTIVATION_DISTANCE = 40;
const SHORT_STEP = 5;
const LONG_STEP = 20;

/** Starts a touch, and returns functions to move and end it. */
export async function startTouch(page: Page, from: Point) {
  const cdp = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | EndEvent, touchPoints: { x: number; y: number }[]) =>
    cdp.send('Input.dispatchTouchEvent', { type, touchPoints });
  await send('touchStart', [{ x: from[0], y: from[1] }]);
  return {
    async moveTo(to: Point) {
      const distance = Math.hypot(to[0] - from[0], to[1] - from[1]);
      for (let moved = 0; moved < distance;) {
        moved = Math.min(distance, moved + (moved < ACTIVATION_DISTANCE ? SHORT_STEP : LONG_STEP));
        const x = from[0] + ((to[0] - from[0]) * moved) / distance;
        const y = from[1] + ((to[1] - from[1]) * moved) / distance;
        await send('touchMove', [{ x, y }]);
      }
    },
    async release(end: EndEvent = 'touchEnd') {
      await send(end, []);
    },
  };
}

/** The touch pauses before it ends, so that the release has no velocity and only the distance counts. */
export async function drag(
  page: Page,
  from: Point,
  to: Point,
  whileHeld?: () => Promise<void>,
  end: EndEvent = 'touchEnd',
) {
  const touch = await startTouch(page, from);
  await touch.moveTo(to);
  await page.waitForTimeout(100);
  await whileHeld?.();
  await touch.release(end);
}
