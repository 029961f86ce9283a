// npm test: every check, from the types to the browser tests.

import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { provideBrowser } from './browser.mjs';
import { fail, installPackages, killChildren, root, run } from './commands.mjs';
import { exportCommand } from './export-command.mjs';
import { bundleCommand, testPages } from './test-pages.mjs';
import { closingLines, readNodeResults, readPlaywrightResults, readVitestResults } from './test-results.mjs';

const startedAt = Date.now();
const seconds = (since) => `${((Date.now() - since) / 1000).toFixed(0)} s`;

installPackages();
const browser = provideBrowser();
if (!browser) {
  fail('The browser tests need Chromium: install it, or set its path in CHROMIUM_PATH.');
}

// Emptied first: a runner that crashes must not be credited with the report of an earlier run.
const scratch = join(root, '.cache', 'test-run');
rmSync(scratch, { recursive: true, force: true });
mkdirSync(scratch, { recursive: true });
const unitReport = join(scratch, 'unit.json');
const browserReport = join(scratch, 'browser.json');
const env = { CHROMIUM_PATH: browser, PLAYWRIGHT_JSON_OUTPUT_FILE: browserReport, TEST_PAGES: scratch };

const testPageStages = Object.fromEntries(
  Object.keys(testPages).map((name) => [`${name} page`, bundleCommand(name, join(scratch, name))]),
);

/** The pipelines run in parallel. Within one, each stage depends on the one before. */
const pipelines = [
  { types: ['tsc', '--noEmit'] },
  { 'lint and import directions': ['npm', 'run', '--silent', 'lint'] },
  { format: ['npm', 'run', '--silent', 'format:check'] },
  {
    'unit tests': [
      'vitest',
      'run',
      '--allowOnly=false',
      '--reporter=dot',
      '--reporter=json',
      `--outputFile=${unitReport}`,
    ],
  },
  { 'browser build': exportCommand('web'), ...testPageStages },
  {
    'Android bundle': exportCommand('android'),
    'bundle for the headless phone': ['npm', 'run', '--silent', 'phone:bundle'],
  },
];

const fromReport = (file, read) => () =>
  existsSync(file) ? read(JSON.parse(readFileSync(file, 'utf8'))) : undefined;

/** The stages that run tests, and how to read their results. */
const resultReaders = {
  'unit tests': fromReport(unitReport, readVitestResults),
  'headless phone': readNodeResults,
  'browser tests': fromReport(browserReport, readPlaywrightResults),
};

const allResults = [];
const printTotals = () => console.log(closingLines(allResults).join('\n'));

async function runStage(name, [command, ...args]) {
  const since = Date.now();
  const { code, output } = await run(command, args, { quiet: true, env });
  const results = resultReaders[name]?.(output);
  if (results) allResults.push(results);
  if (code !== 0) {
    killChildren();
    console.log(output);
    console.log(`✗ ${name} failed after ${seconds(since)}`);
    // A stage can fail without a failed test, and the totals must not read as a success then.
    if (!results?.failed) allResults.push({ passed: 0, failed: 1, skipped: 0, retried: [] });
    printTotals();
    process.exit(1);
  }
  console.log(`✓ ${name} (${results ? `${results.passed} passed, ` : ''}${seconds(since)})`);
}

async function runInSequence(pipeline) {
  for (const [name, command] of Object.entries(pipeline)) await runStage(name, command);
}

await runInSequence({ 'route and query types': ['npm', 'run', '--silent', 'generate'] });
await Promise.all(pipelines.map(runInSequence));
await runInSequence({ 'headless phone': ['npm', 'run', '--silent', 'phone:walk'] });
// These are sensitive to timing, so nothing else runs beside them.
await runInSequence({
  'browser tests': ['playwright', 'test', '--forbid-only', '--reporter=list,json'],
  'start-up budget': ['node', 'tools/measure/check-budget.ts'],
});
console.log(`All checks passed after ${seconds(startedAt)}.`);
printTotals();
