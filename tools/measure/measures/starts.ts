// The timed starts, with a throttled CPU and network latency.

import type { Browser, Page } from '@playwright/test';
import { newYork } from '../../../e2e/weather-service.ts';
import { type Bench, launchBrowser, type Measure, medians } from '../bench.ts';
import { atMostTimes, inMilliseconds } from '../rows.ts';
import { readLongestTask, startToFirstScreen, startToFirstText, startToRest, withPhone } from '../start.ts';

const SLOW = { slowdown: 4, gateway: { latencyMs: 100 } };
const FIRST_SCREEN_AIM = 2.5;
/** Time for the baseline's last task to end and be reported. */
const BASELINE_TAIL_MS = 200;

/** The first start fills the gateway's caches and has it paint the photos. */
const warmUp = ({ browser, application }: Bench) => withPhone(browser, application, startToRest);

async function timeBaseline(page: Page) {
  const { ms } = await startToFirstText(page);
  await page.waitForTimeout(BASELINE_TAIL_MS);
  return { baselineText: ms, baselineTask: await readLongestTask(page, 0) };
}

/** Tasks count until the application is at rest, so that work cannot hide just behind the first screen. */
async function timeApplication(page: Page) {
  const { firstText, firstScreen } = await startToRest(page);
  const task = await readLongestTask(page, firstText.ms);
  return { text: firstText.ms, screen: firstScreen.ms, requests: firstScreen.requests, task };
}

async function timeStarts(bench: Bench, browser: Browser) {
  await warmUp(bench);
  return medians(bench.rounds, async () => ({
    ...(await withPhone(browser, { ...bench.baseline, ...SLOW }, timeBaseline)),
    ...(await withPhone(browser, { ...bench.application, ...SLOW }, timeApplication)),
  }));
}

export const start: Measure = async (bench) => {
  const { text, screen, task, requests, baselineText, baselineTask } = await timeStarts(bench, bench.browser);
  const times = [
    { name: 'First weather text', value: text, ...atMostTimes(1.98, baselineText) },
    { name: 'First screen', value: screen, ...atMostTimes(FIRST_SCREEN_AIM, baselineText) },
    { name: 'Longest task after the first text', value: task, ...atMostTimes(1, baselineTask) },
  ];
  return [
    ...times.map((row) => ({ ...row, format: inMilliseconds })),
    { name: 'Requests before the first screen', value: requests, aim: { limit: 10 } },
  ];
};

/** Without the JIT compiler, which Hermes does not have either. */
export const interpreted: Measure = async (bench) => {
  await using browser = await launchBrowser(['--js-flags=--jitless']);
  const { text, screen, task, baselineText, baselineTask } = await timeStarts(bench, browser);
  return [
    { name: 'First weather text, interpreted', value: text, base: baselineText },
    { name: 'First screen, interpreted', value: screen, ...atMostTimes(FIRST_SCREEN_AIM, baselineText) },
    { name: 'Longest task after the first text, interpreted', value: task, base: baselineTask },
  ].map((row) => ({ ...row, format: inMilliseconds }));
};

export const places: Measure = async ({ browser, application, rounds }) => {
  // Plain photos: painting fifty would keep the machine busy while it is timed.
  const gateway = { ...SLOW.gateway, plainPhotos: true };
  async function timeFirstScreen(count: number, slowdown = SLOW.slowdown) {
    const woeids = Array.from({ length: count }, (_, index) => newYork + index);
    const scenario = { ...application, places: woeids, gateway, slowdown };
    return (await withPhone(browser, scenario, startToFirstScreen)).firstScreen.ms;
  }
  await timeFirstScreen(50, 1);
  const { one, fifty } = await medians(rounds, async () => ({
    one: await timeFirstScreen(1),
    fifty: await timeFirstScreen(50),
  }));
  const name = 'First screen with 50 places, against 1';
  return [{ name, value: fifty, ...atMostTimes(1.25, one), format: inMilliseconds }];
};
