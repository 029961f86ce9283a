// Prints the table of the README, from the builds in the folder that is named.

import { join } from 'node:path';
import { type Browser, chromium } from '@playwright/test';
import { startGateway } from '../../gateway/server.ts';
import { findBrowser } from '../browser.mjs';
import { countBundledModules, measureBytecode } from './builds.ts';
import { countStart, openPhone, start, startSlowly } from './start.ts';
import { countIdleDrawings, countPageTurnDrawings, measureFramesInTime, measureMemoryGrowth } from './use.ts';

type Row = {
  name: string;
  value: number;
  floor?: number;
  aim: { text: string; isMet: boolean };
  format?: (value: number) => string;
};

const SLOWNESS = 4;
const STARTS_MEASURED = 21;

const atMost = (limit: number, value: number, text = String(limit)) => ({ text, isMet: value <= limit });
const timesTheFloor = (factor: number, value: number, floor: number) =>
  atMost(factor * floor, value, `${factor} times the floor`);

const inMegabytes = (bytes: number) => `${(bytes / 1e6).toFixed(2)} MB`;
const inKilobytes = (bytes: number) => `${Math.round(bytes / 1e3)} kB`;
const inMilliseconds = (ms: number) => `${Math.round(ms)} ms`;
const inPercent = (share: number) => `${(share * 100).toFixed(1)} %`;

type Build = { web: string; android: string; url: string };

async function open(folder: string): Promise<Build> {
  const web = join(folder, 'web');
  const { url } = await startGateway({ port: 0, webRoot: web });
  return { web, android: join(folder, 'android'), url };
}

/** The two take turns, so that whatever else the machine does slows both down. The first round only warms it up. */
async function timeStarts(browser: Browser, addresses: string[]): Promise<number[]> {
  const times: number[][] = addresses.map(() => []);
  for (let round = 0; round <= STARTS_MEASURED; round++)
    for (const [index, address] of addresses.entries()) {
      const { ms } = await startSlowly(browser, address, SLOWNESS);
      if (round > 0) times[index]!.push(ms);
    }
  return times.map((each) => each.toSorted((a, b) => a - b)[STARTS_MEASURED >> 1]!);
}

async function measure(browser: Browser, application: Build, floor: Build): Promise<Row[]> {
  const [time, floorTime] = await timeStarts(browser, [application.url, floor.url]);
  const counts = await countStart(browser, application.url);
  const floorCounts = await countStart(browser, floor.url);

  const { page, context } = await openPhone(browser);
  await start(page, application.url);
  const idleDrawings = await countIdleDrawings(page);
  const pageTurnDrawings = await countPageTurnDrawings(page);
  const framesInTime = await measureFramesInTime(page);
  const memoryGrowth = await measureMemoryGrowth(page);
  await context.close();

  const bytecode = measureBytecode(application.android);
  const floorBytecode = measureBytecode(floor.android);
  const bundled = countBundledModules(application.web);

  return [
    {
      name: 'Android bytecode',
      value: bytecode,
      floor: floorBytecode,
      aim: atMost(floorBytecode + 4e6, bytecode, 'floor + 4 MB'),
      format: inMegabytes,
    },
    {
      name: 'Scripts before the first weather text, compressed',
      value: counts.scriptBytes,
      floor: floorCounts.scriptBytes,
      aim: timesTheFloor(1.5, counts.scriptBytes, floorCounts.scriptBytes),
      format: inKilobytes,
    },
    {
      name: 'Modules run before the first weather text',
      value: counts.modules,
      floor: floorCounts.modules,
      aim: atMost(bundled / 2, counts.modules, `half of the ${bundled} bundled`),
    },
    {
      name: `Navigation to the first weather text, processor slowed ${SLOWNESS} times`,
      value: time!,
      floor: floorTime!,
      aim: timesTheFloor(1.5, time!, floorTime!),
      format: inMilliseconds,
    },
    {
      name: 'Requests in a row before the first weather text',
      value: counts.requestsInARow,
      floor: floorCounts.requestsInARow,
      aim: atMost(1, counts.requestsInARow),
    },
    {
      name: 'Drawings up to the first weather text',
      value: counts.drawings,
      floor: floorCounts.drawings,
      aim: atMost(12, counts.drawings),
    },
    { name: 'Drawings for a page turn', value: pageTurnDrawings, aim: atMost(4, pageTurnDrawings) },
    { name: 'Drawings in ten idle seconds', value: idleDrawings, aim: atMost(0, idleDrawings) },
    {
      name: 'Memory after 50 page turns, against after 5',
      value: memoryGrowth,
      aim: atMost(0.03, memoryGrowth, '3 % more'),
      format: (growth) => `${inPercent(growth)} more`,
    },
    {
      name: 'Frames in time while pages are swiped and the sheet is dragged',
      value: framesInTime,
      aim: { text: '95 %', isMet: framesInTime >= 0.95 },
      format: inPercent,
    },
  ];
}

function toMarkdown(rows: Row[]): string {
  const lines = rows.map(({ name, value, floor, aim, format = String }) => [
    name,
    format(value),
    floor === undefined ? '' : format(floor),
    floor === undefined ? '' : (value / floor).toFixed(2),
    aim.text,
    aim.isMet ? 'yes' : 'no',
  ]);
  const heads = ['Measure', 'Value', 'Floor', 'Ratio', 'Aim', 'Met'];
  const table = [heads, heads.map(() => '---'), ...lines].map((cells) => `| ${cells.join(' | ')} |`);
  return [`Measured on ${new Date().toISOString().slice(0, 10)}.`, '', ...table].join('\n');
}

const [folder = '.cache/measure'] = process.argv.slice(2);
console.log(`Measuring ${STARTS_MEASURED} starts of each, and the application in use: some minutes ...`);
const application = await open(join(folder, 'application'));
const floor = await open(join(folder, 'floor'));
const browser = await chromium.launch({ executablePath: findBrowser() });
console.log(`\n${toMarkdown(await measure(browser, application, floor))}`);
await browser.close();
process.exit(0);
