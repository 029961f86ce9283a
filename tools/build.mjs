// npm run build: the browser application to dist/web and the phone's bundle to dist/android.

import { fail, installPackages, run } from './commands.mjs';

installPackages();
const generated = await run('npm', ['run', '--silent', 'generate'], { quiet: true });
if (generated.code !== 0) fail(generated.output);

// With source maps, as in a release: Hermes then leaves the debug data out of the bytecode.
const [only] = process.argv.slice(2);
for (const [platform, ...flags] of [['web'], ['android', '--source-maps']]) {
  if (only && platform !== only) continue;
  const { code } = await run('expo', [
    'export',
    '--platform',
    platform,
    '--output-dir',
    `dist/${platform}`,
    ...flags,
  ]);
  if (code !== 0) process.exit(code);
}
