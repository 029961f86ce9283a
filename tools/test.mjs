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

/** Stages of one group run side by side; the next group needs their results. */
const groups = [
  { 'route and query types': ['npm', 'run', '--silent', 'generate'] },
  {
    types: ['tsc', '--noEmit'],
    'lint and import directions': ['npm', 'run', '--silent', 'lint'],
    format: ['npm', 'run', '--silent', 'format:check'],
    'browser build': exported('web'),
    'Android bundle': exported('android'),
  },
  {
    'unit tests': ['vitest', 'run', '--reporter=dot'],
    'start of the Android bundle': ['npm', 'run', '--silent', 'start-phone-bundle'],
    'Android project': ['expo', 'prebuild', '--platform', 'android', '--no-install', '--clean'],
  },
  { 'browser tests': ['playwright', 'test'] },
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

for (const group of groups) {
  await Promise.all(Object.entries(group).map(([name, command]) => prove(name, command)));
}
console.log(`Everything holds, after ${seconds(startedAt)}.`);
console.log(`${passed} passed, 0 failed`);
