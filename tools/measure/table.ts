// Prints the table of docs/speed.md, from the builds that tools/measure.mjs has made.

import { join } from 'node:path';
import { startGateway } from '../../gateway/server.ts';
import { type Build, launchBrowser, type Measure } from './bench.ts';
import { counts, idle, memory, phone, sizes, turns } from './measures/counts.ts';
import { frames, presses } from './measures/interactions.ts';
import { interpreted, places, start } from './measures/starts.ts';
import { BUILDS, type NEEDS, readOptions } from './options.mjs';
import { type Row, toMarkdown } from './rows.ts';

type Name = keyof typeof NEEDS;

/** These tolerate some load, so they run side by side. */
const counted = { sizes, idle, phone, turns, memory };
/**
 * The Record type makes the compiler reject a name that has builds in NEEDS but no measure here.
 */
const measures: Record<Name, Measure> = { ...counted, counts, start, interpreted, places, presses, frames };

async function serve(name: string): Promise<Build> {
  // Port 0 lets the system pick a free port, so both gateways can run at once.
  const { url } = await startGateway({ port: 0, webRoot: join(BUILDS, name, 'web') });
  return { url, android: join(BUILDS, name, 'android') };
}

const { names, rounds } = readOptions() as { names: Name[]; rounds: number };
const browser = await launchBrowser();
const bench = { browser, rounds, application: await serve('application'), baseline: await serve('baseline') };
const results = new Map<Name, Row[]>();

async function take(name: Name) {
  const since = performance.now();
  try {
    results.set(name, await measures[name](bench));
    console.log(`✓ ${name} (${Math.round((performance.now() - since) / 1000)} s)`);
  } catch (error) {
    // One failure must not discard minutes of other results.
    console.log(`✗ ${name}`, error);
  }
}

// The timed measures start only after this whole group has ended, so its load cannot distort them.
// Since take catches errors, one failure does not cut the wait short.
await Promise.all(names.filter((name) => name in counted).map(take));
for (const name of names) if (!(name in counted)) await take(name);
await browser.close();

console.log(`\nMeasured on ${new Date().toISOString().slice(0, 10)}; times are medians of ${rounds}.\n`);
// Rows follow the order of names, not the order of finishing, and a failed measure adds none.
console.log(toMarkdown(names.flatMap((name) => results.get(name) ?? [])));
// Only a measure that threw makes the exit code 1; a missed aim merely shows as "no" in the table.
// The explicit exit is needed because neither gateway is stopped here.
process.exit(results.size === names.length ? 0 : 1);
