// npm test: proves everything that exists, from the types to the application in a browser.

import { provideBrowser } from './browser.mjs';
import { fail, installPackages, run, stopEverything } from './commands.mjs';

const startedAt = Date.now();
const seconds = (since) => `${((Date.now() - since) / 1000).toFixed(0)} s`;

installPackages();
const browser = provideBrowser();
if (!browser) {
  fail('The browser tests need Chromium: install it, or name its program in CHROMIUM_PATH.');
}

const exported = (platform) => ['expo', 'export', '--platform', platform, '--output-dir', `dist/${platform}`];

/** Rows of stages, side by side. In a row, each stage uses what the one before has left. */
const rows = [
  { types: ['tsc', '--noEmit'] },
  { 'lint and import directions': ['npm', 'run', '--silent', 'lint'] },
  { format: ['npm', 'run', '--silent', 'format:check'] },
  { 'unit tests': ['vitest', 'run', '--reporter=dot'] },
  { 'browser build': exported('web') },
  {
    'Android bundle': exported('android'),
    'bundle for the headless phone': ['npm', 'run', '--silent', 'phone:bundle'],
  },
];

let passed = 0;

async function prove(name, [command, ...args]) {
  const since = Date.now();
  const { code, output } = await run(command, args, { quiet: true, env: { CHROMIUM_PATH: browser } });
  if (code !== 0) {
    stopEverything();
    console.log(output);
    console.log(`✗ ${name} failed after ${seconds(since)}`);
    console.log(`${passed} passed, 1 failed`);
    process.exit(1);
  }
  passed += 1;
  console.log(`✓ ${name} (${seconds(since)})`);
}

async function proveInTurn(row) {
  for (const [name, command] of Object.entries(row)) await prove(name, command);
}

await proveInTurn({ 'route and query types': ['npm', 'run', '--silent', 'generate'] });
await Promise.all(rows.map(proveInTurn));
await proveInTurn({ 'headless phone': ['npm', 'run', '--silent', 'phone:walk'] });
// They watch what is drawn, and when: nothing else may keep the machine busy.
await proveInTurn({
  'browser tests': ['playwright', 'test'],
  'budget of the start': ['node', 'tools/measure/check-budget.ts'],
});
console.log(`Everything holds, after ${seconds(startedAt)}.`);
console.log(`${passed} passed, 0 failed`);
