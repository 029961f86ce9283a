// The measures that do not depend on the machine's speed.

import { setTimeout as wait } from 'node:timers/promises';
import type { Page } from '@playwright/test';
import { onboardedRecords } from '../../../e2e/onboarded.ts';
import type { Bench, Measure } from '../bench.ts';
import { measureBytecode, measureMedia } from '../builds.ts';
import { inKilobytes, inMegabytes, inPercent } from '../rows.ts';
import { countStart, countToFirstText, startToRest, THREE_PLACES, withPhone } from '../start.ts';
import { countPageTurnRenders, countWhileIdle, measureMemoryGrowth } from '../use.ts';

export const counts: Measure = async ({ browser, application, baseline }) => {
  const own = await countStart(browser, application.url);
  const base = await withPhone(browser, baseline, countToFirstText);
  // Puts the application's figure beside the baseline's under the same key, so a row cannot mix
  // two counts. The first row shows the application alone.
  const of = (key: keyof typeof base) => ({ value: own[key], base: base[key] });
  return [
    { name: 'Requests before the first cards, responses held back', value: own.requests, aim: { limit: 10 } },
    { name: 'Requests in a row before the first text', ...of('requestsInARow'), aim: { limit: 1 } },
    { name: 'Modules run before the first text', ...of('modules'), aim: { limit: 1650 } },
    { name: 'Scripts before the first text, compressed', ...of('scriptBytes'), format: inKilobytes },
    { name: 'Renders up to the first text', ...of('renders') },
  ];
};

export const sizes: Measure = ({ application, baseline }) => {
  const base = measureBytecode(baseline.android);
  // The limit moves with the baseline: if that has 3 MB of bytecode, the application may have 7
  // MB.
  const aim = { limit: base + 4e6, text: 'baseline + 4 MB' };
  return [
    { name: 'Android bytecode as shipped', value: measureBytecode(application.android), base, aim },
    { name: 'Pictures and films for Android', value: measureMedia(application.android), aim: { limit: 2e6 } },
  ].map((row) => ({ ...row, format: inMegabytes }));
};

/**
 * Counts only after the application has come to rest, so the work of the start itself stays out of
 * the figure.
 */
const atRest = ({ browser, application }: Bench, count: (page: Page) => Promise<number>) =>
  withPhone(browser, application, (page) => startToRest(page).then(() => count(page)));

export const idle: Measure = async (bench) => {
  // Passes a function that reads the counter, not a number, so that the count can be taken again
  // after the wait.
  const value = await atRest(bench, (page) => countWhileIdle(() => page.evaluate(() => window.seen.renders)));
  return [{ name: 'Renders in ten idle seconds', value, aim: { limit: 0 } }];
};

export const turns: Measure = async (bench) => [
  { name: 'Renders for a page turn', value: await atRest(bench, countPageTurnRenders), aim: { limit: 4 } },
];

export const memory: Measure = async (bench) => [
  {
    name: 'Memory after 50 page turns, against after 5',
    value: await atRest(bench, measureMemoryGrowth),
    aim: { limit: 0.03 },
    // Growth is a fraction: the limit of 0.03 stands for 3 percent.
    format: (growth) => `${inPercent(growth)} more`,
  },
];

/** A fixed time after the first card: waiting for the updates to stop would presuppose the result. */
const PHONE_START_MS = 10_000;

export const phone: Measure = async ({ application }) => {
  // Imported late: the module reads the phone's bundle, which the other measures do not need.
  const { startPhone } = await import('../../headless-phone/device/phone.mjs');
  const records = Object.entries(onboardedRecords(THREE_PLACES));
  // The phone's storage is given strings, so each record is turned into JSON under its own key.
  const storage = Object.fromEntries(records.map(([key, record]) => [key, JSON.stringify(record)]));
  const device = startPhone(application.url, { storage });
  try {
    // Today or Tonight marks the first card, and the fixed wait begins once it is found.
    await device.find(/^To(day|night)$/);
    await wait(PHONE_START_MS);
    const value = await countWhileIdle(() => device.root.updateCount);
    // A phone that broke might update nothing and so meet the aim of 0; its problems fail the
    // measure instead.
    if (device.problems.length > 0) throw new Error(device.problems.join('\n'));
    return [{ name: 'View updates of the headless phone in ten idle seconds', value, aim: { limit: 0 } }];
  } finally {
    // Also runs when the card is not found or a problem is thrown, so the phone does not stay on
    // for later measures.
    device.switchOff();
  }
};
