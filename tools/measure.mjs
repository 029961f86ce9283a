// npm run measure: how fast the application is, beside the smallest one on the same libraries.

import { join } from 'node:path';
import { provideBrowser } from './browser.mjs';
import { fail, installPackages, root, run } from './commands.mjs';

installPackages();
const browser = provideBrowser();
if (!browser) fail('Measuring needs Chromium: install it, or name its program in CHROMIUM_PATH.');

async function build(command, args) {
  const { code, output } = await run(command, args, { quiet: true });
  if (code !== 0) fail(output);
}
const exportTo = (name, folder, platform) =>
  build('expo', [
    'export',
    folder,
    '--platform',
    platform,
    '--output-dir',
    join(root, '.cache/measure', name, platform),
  ]);

console.log('Building both, for the browser and for Android ...');
await build('npm', ['run', '--silent', 'generate']);
for (const platform of ['web', 'android']) {
  await Promise.all([
    exportTo('application', '.', platform),
    exportTo('floor', 'tools/measure/floor', platform),
  ]);
}
const { code } = await run('node', ['tools/measure/table.ts', '.cache/measure'], {
  env: { CHROMIUM_PATH: browser },
});
process.exit(code);
