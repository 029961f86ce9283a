// Fails when a start costs more than its budget. It measures the builds that npm test has left in dist.

import { startGateway } from '../../gateway/server.ts';
import { launchBrowser } from './bench.ts';
import { measureBytecode, measureMedia } from './builds.ts';
import { countStart } from './start.ts';

/** What a start may cost at most. Counts, not times, so that only extreme load can fail it; docs/speed.md tells how to lower them. */
const budget = {
  bytecodeBytes: 8_000_000,
  mediaBytes: 1_900_000,
  scriptBytes: 1_080_000,
  modules: 1650,
  renders: 27,
  requestsInARow: 1,
  requests: 10,
};

const names: Record<keyof typeof budget, string> = {
  bytecodeBytes: 'Bytes of bytecode for Android',
  mediaBytes: 'Bytes of pictures and films for Android',
  scriptBytes: 'Bytes of compressed scripts before the first weather text',
  modules: 'Modules run before the first weather text',
  renders: 'Renders up to the first weather text',
  requestsInARow: 'Requests in a row before the first weather text',
  requests: 'Requests before the first cards',
};

const { url } = await startGateway({ port: 0, webRoot: 'dist/web' });
const browser = await launchBrowser();
const starts = [
  await countStart(browser, url),
  await countStart(browser, url),
  await countStart(browser, url),
];
/** Unlucky timing splits a batched render or lets a request slip ahead. A real regression raises every start. */
const lowest = (count: keyof (typeof starts)[number]) => Math.min(...starts.map((start) => start[count]));
const costs = {
  scriptBytes: lowest('scriptBytes'),
  modules: lowest('modules'),
  renders: lowest('renders'),
  requestsInARow: lowest('requestsInARow'),
  requests: lowest('requests'),
  bytecodeBytes: measureBytecode('dist/android'),
  mediaBytes: measureMedia('dist/android'),
};
await browser.close();

const entries = Object.keys(budget) as (keyof typeof budget)[];
for (const entry of entries) console.log(`${names[entry]}: ${costs[entry]} of ${budget[entry]}`);
const exceeded = entries.filter((entry) => costs[entry] > budget[entry]);
if (exceeded.length > 0) {
  console.log(
    `The start has grown too expensive: ${exceeded.join(', ')}. Load, request or render later what the first screen ` +
      'does not need. Where the price is worth it, raise the number in tools/measure/check-budget.ts, and say in ' +
      'the commit what it buys.',
  );
}
process.exit(exceeded.length > 0 ? 1 : 0);
