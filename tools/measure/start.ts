import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, BrowserContext, Page } from '@playwright/test';
import { startOnboarded } from '../../e2e/onboarded.ts';
import { type FirstText, watchPage } from '../../e2e/watch-page.ts';

/** New York, London and Tokyo. */
const savedPlaces = [1006, 1019, 1001];
const START_LIMIT_MS = 60_000;
/** Looking at every frame, as is usual, would have the browser draw frames that nobody asked for. */
const LOOK_MS = 200;

/** Who has picked places instead of sharing the location is not asked for it at the start. */
const onboarding = { version: 1, completed: true, suppressLaunchLocationPrompt: true };

/** A phone of somebody who knows the application, with nothing in the browser's cache. */
export async function openPhone(browser: Browser): Promise<{ context: BrowserContext; page: Page }> {
  const context = await browser.newContext({
    viewport: { width: 412, height: 870 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: 'America/New_York',
    colorScheme: 'dark',
    reducedMotion: 'reduce',
  });
  await context.addInitScript(
    (record) => localStorage.setItem('@zarvo-weather/onboarding:v1', record),
    JSON.stringify(onboarding),
  );
  await startOnboarded(context, ...savedPlaces);
  await context.addInitScript(watchPage);
  return { context, page: await context.newPage() };
}

/** Opens the application and waits for the first weather text. */
export async function start(page: Page, address: string): Promise<FirstText> {
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  await page.goto(address);
  const found = await page
    .waitForFunction(() => window.seen.atFirstText, undefined, { timeout: START_LIMIT_MS, polling: LOOK_MS })
    .catch(() => {
      throw new Error(`No weather came at ${address}. ${errors.join(' ')}`);
    });
  return (await found.jsonValue())!;
}

/** A start on a processor that is slower by this factor. */
export async function startSlowly(browser: Browser, address: string, factor: number): Promise<FirstText> {
  const { context, page } = await openPhone(browser);
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: factor });
  const firstText = await start(page, address);
  await context.close();
  return firstText;
}

/** What a start costs, counted. */
type StartCounts = Omit<FirstText, 'ms'> & {
  /** How often the first weather text had to wait for an answer. */
  requestsInARow: number;
};

type Span = { from: number; to: number };

/**
 * So long that everything which doesn't wait for an answer is over before the first one, on a slow machine too:
 * the counts are the same on any.
 */
const DELAY_MS = 2000;

export async function countStart(browser: Browser, address: string): Promise<StartCounts> {
  const { context, page } = await openPhone(browser);
  const answered: Span[] = [];
  await page.route('**/*', async (route) => {
    // A phone has the program itself.
    if (!/^(document|script)$/.test(route.request().resourceType())) {
      const from = performance.now();
      await wait(DELAY_MS);
      answered.push({ from, to: performance.now() });
    }
    await route.continue().catch(() => {}); // The page may be gone by now.
  });
  const { ms: _, ...counts } = await start(page, address);
  const requestsInARow = countInARow(answered);
  await context.close();
  return { ...counts, requestsInARow };
}

/** The longest row in which each request began after the answer to the one before it. */
function countInARow(answered: Span[]): number {
  let count = 0;
  let end = -Infinity;
  for (const { from, to } of answered.toSorted((a, b) => a.to - b.to)) {
    if (from < end) continue;
    count += 1;
    end = to;
  }
  return count;
}
