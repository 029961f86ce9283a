// npm run build: the browser application to dist/web and the phone's bundle to dist/android.

import { fail, installPackages, run } from './commands.mjs';

installPackages();
const generated = await run('npm', ['run', '--silent', 'generate'], { quiet: true });
if (generated.code !== 0) fail(generated.output);

for (const platform of ['web', 'android']) {
  const { code } = await run('expo', ['export', '--platform', platform, '--output-dir', `dist/${platform}`]);
  if (code !== 0) process.exit(code);
}
