// npm run measure: how fast the application is, beside the smallest one on the same libraries.

import { join } from 'node:path';
import { provideBrowser } from './browser.mjs';
import { fail, installPackages, root, run } from './commands.mjs';

installPackages();
const browser = provideBrowser();
if (!browser) fail('Measuring needs Chromium: install it, or name its program in CHROMIUM_PATH.');

async function build(command, args, folder) {
  const { code, output } = await run(command, args, { quiet: true, folder });
  if (code !== 0) fail(output);
}
const builds = join(root, '.cache/measure');
const projects = { application: root, floor: join(root, 'tools/measure/floor') };

console.log('Building both, for the browser and for Android ...');
await build('npm', ['run', '--silent', 'generate']);
for (const platform of ['web', 'android']) {
  await Promise.all(
    Object.entries(projects).map(([name, folder]) =>
      build('expo', ['export', '--platform', platform, '--output-dir', join(builds, name, platform)], folder),
    ),
  );
}
const { code } = await run('node', ['tools/measure/table.ts', builds], {
  env: { CHROMIUM_PATH: browser },
});
process.exit(code);
