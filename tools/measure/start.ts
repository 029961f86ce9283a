import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Page } from '@playwright/test';
import { startOnboarded } from '../../e2e/onboarded.ts';
import { type FirstText, settle, watchPage } from '../../e2e/watch-page.ts';
import { control, london, newYork, tokyo } from '../../e2e/weather-service.ts';
import { watchStart } from './watch-start.ts';

export const THREE_PLACES = [newYork, london, tokyo];
const START_LIMIT_MS = 90_000;
/** Polling on every frame, the default, would force the browser to produce frames. */
const POLL_MS = 200;

/** A user who picked places instead of sharing the location is not prompted for it at launch. */
const onboarding = { version: 1, completed: true, suppressLaunchLocationPrompt: true };

type Scenario = {
  /** The gateway that serves the build. */
  url: string;
  places?: number[];
  /** Settings of the gateway, as in gateway/README.md. */
  gateway?: object;
  /** The factor by which the processor is slowed. */
  slowdown?: number;
};

/** Runs `steps` on a phone of a returning user, with nothing in the browser's cache and no page opened yet. */
export async function withPhone<Result>(
  browser: Browser,
  { url, places = THREE_PLACES, gateway = {}, slowdown = 1 }: Scenario,
  steps: (page: Page) => Promise<Result>,
): Promise<Result> {
  await using context = await browser.newContext({
    baseURL: url,
    extraHTTPHeaders: { 'x-gateway-session': randomUUID() },
    viewport: { width: 412, height: 870 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: 'America/New_York',
    colorScheme: 'dark',
    reducedMotion: 'reduce',
  });
  await control(context, gateway);
  await context.addInitScript(
    (record) => localStorage.setItem('@zarvo-weather/onboarding:v1', record),
    JSON.stringify(onboarding),
  );
  await startOnboarded(context, ...places);
  await context.addInitScript(watchPage);
  await context.addInitScript(watchStart);
  const page = await context.newPage();
  page.on('pageerror', (error) => console.error(error));
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  return await steps(page);
}

async function waitFor<Value>(page: Page, read: () => Value | undefined): Promise<Value> {
  const found = await page.waitForFunction(read, undefined, { timeout: START_LIMIT_MS, polling: POLL_MS });
  return (await found.jsonValue()) as Value;
}

export async function startToFirstText(page: Page): Promise<FirstText> {
  await page.goto('/');
  return waitFor(page, () => window.seen.atFirstText);
}

export async function startToFirstScreen(page: Page) {
  const firstText = await startToFirstText(page);
  return { firstText, firstScreen: await waitFor(page, () => window.start.atFirstScreen) };
}

/** Starts the application and waits until its requests and renders have stopped. */
export async function startToRest(page: Page) {
  const start = await startToFirstScreen(page);
  await settle(page);
  return start;
}

/** The duration of the longest task that began after this time. Browsers report none under 50 ms. */
export const readLongestTask = (page: Page, sinceMs: number): Promise<number> =>
  page.evaluate(
    (since) => Math.max(0, ...window.start.tasks.filter(({ at }) => at >= since).map(({ ms }) => ms)),
    sinceMs,
  );

type Span = { from: number; to: number };

/** Long enough for all work that needs no response to finish before the first one arrives. */
const DELAY_MS = 2000;

/** Starts with every response held back, so that the counts hardly depend on the machine's speed. */
export async function countToFirstText(page: Page) {
  const spans: Span[] = [];
  await page.route('**/*', async (route) => {
    // On a phone, the code is already installed.
    if (!/^(document|script)$/.test(route.request().resourceType())) {
      const from = performance.now();
      await wait(DELAY_MS);
      spans.push({ from, to: performance.now() });
    }
    await route.continue().catch(() => {}); // The page may be gone by now.
  });
  const { modules, renders, scriptBytes } = await startToFirstText(page);
  return { modules, renders, scriptBytes, requestsInARow: countInARow(spans) };
}

/** The counts that the budget holds. */
export async function countStart(browser: Browser, url: string) {
  const scenario = { url, gateway: { plainPhotos: true } };
  // Warms up the gateway, whose first responses are slow.
  await withPhone(browser, scenario, startToFirstScreen);
  return withPhone(browser, scenario, async (page) => {
    const counts = await countToFirstText(page);
    // Up to the cards, not the photo: its file is held back as well, and the page is idle meanwhile.
    const { requests } = await waitFor(page, () => window.start.atFirstCards);
    return { ...counts, requests };
  });
}

/** The depth of the waterfall: the longest chain in which each request began after the previous response. */
function countInARow(spans: Span[]): number {
  let count = 0;
  let end = -Infinity;
  for (const { from, to } of spans.toSorted((a, b) => a.to - b.to)) {
    if (from < end) continue;
    count += 1;
    end = to;
  }
  return count;
}
