import { setTimeout as wait } from 'node:timers/promises';
import type { Page } from '@playwright/test';
import { drag, type Point } from '../../e2e/drag.ts';
import { settle } from '../../e2e/watch-page.ts';

const PHOTO_Y = 300;
const left: Point = [60, PHOTO_Y];
const right: Point = [380, PHOTO_Y];

/** Swipes between the first two pages, starting on the one with index `from`. */
async function turnPages(page: Page, times: number, from: 0 | 1 = 0) {
  for (let turn = from; turn < from + times; turn++) {
    const isForward = turn % 2 === 0;
    await (isForward ? drag(page, right, left) : drag(page, left, right));
    await wait(400);
  }
}

/** The renders of one page turn, between pages that have been seen before. */
export async function countPageTurnRenders(page: Page): Promise<number> {
  await turnPages(page, 2);
  const before = await settle(page);
  await turnPages(page, 1);
  return (await settle(page)) - before;
}

const IDLE_MS = 10_000;
const MINUTE_MS = 60_000;
/** The interval at which the clocks on screen check for a new minute. */
const CLOCK_TICK_MS = 15_000;

/** A counter's growth over ten idle seconds, placed so that no clock on screen changes during them. */
export async function countWhileIdle(readCounter: () => number | Promise<number>): Promise<number> {
  const first = CLOCK_TICK_MS + 1000;
  const last = MINUTE_MS - IDLE_MS - 1000;
  const now = Date.now() % MINUTE_MS;
  await wait(now > last ? MINUTE_MS - now + first : Math.max(0, first - now));
  const before = await readCounter();
  await wait(IDLE_MS);
  return (await readCounter()) - before;
}

/** The growth of the heap between the fifth page turn and the fiftieth: 0.03 is three per cent. */
export async function measureMemoryGrowth(page: Page): Promise<number> {
  const devtools = await page.context().newCDPSession(page);
  const readMemory = async () => {
    await settle(page);
    await devtools.send('HeapProfiler.collectGarbage');
    return (await devtools.send('Runtime.getHeapUsage')).usedSize;
  };
  await turnPages(page, 5);
  const early = await readMemory();
  await turnPages(page, 45, 1);
  return (await readMemory()) / early - 1;
}

const FRAME_MS = 1000 / 60;

/** Runs in the page. The returned function stops the recording and returns each frame's timestamp. */
function watchFrames(): () => number[] {
  const frames: number[] = [];
  let request = requestAnimationFrame(function watch(ms) {
    frames.push(ms);
    request = requestAnimationFrame(watch);
  });
  return () => {
    cancelAnimationFrame(request);
    return frames;
  };
}

export type Swipe = [from: Point, to: Point];

/** Turns the page, raises and lowers the sheet, and turns back. */
export const forecastSwipes: Swipe[] = [
  [right, left],
  [
    [200, 700],
    [200, 300],
  ],
  [
    [200, 200],
    [200, 600],
  ],
  [left, right],
];

/** The share of frames that were not dropped, over three rounds of these swipes. */
export async function measureFramesInTime(page: Page, swipes: Swipe[]): Promise<number> {
  let shown = 0;
  let due = 0;
  for (let round = 0; round < 3; round++)
    for (const [from, to] of swipes) {
      const watched = await page.evaluateHandle(watchFrames);
      await drag(page, from, to);
      await wait(300);
      const frames = await watched.evaluate((stop) => stop());
      shown += frames.length - 1;
      due += Math.round((frames.at(-1)! - frames[0]!) / FRAME_MS);
    }
  return shown / due;
}
