// npm run build [-- web|android]: the browser application to dist/web, the phone's bundle to dist/android.

import { fail, installPackages, run } from './commands.mjs';

// With source maps, as in a release: Hermes then leaves the debug data out of the bytecode.
const FLAGS = { web: [], android: ['--source-maps'] };
const platforms = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(FLAGS);
if (!platforms.every((platform) => Object.hasOwn(FLAGS, platform))) fail('npm run build [-- web|android]');

installPackages();
const generated = await run('npm', ['run', '--silent', 'generate'], { quiet: true });
if (generated.code !== 0) fail(generated.output);

for (const platform of platforms) {
  const { code } = await run('expo', [
    'export',
    '--platform',
    platform,
    '--output-dir',
    `dist/${platform}`,
    ...FLAGS[platform],
  ]);
  if (code !== 0) process.exit(code);
}
