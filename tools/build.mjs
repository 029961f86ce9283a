// npm run build [-- web|android]: the browser application to dist/web, the phone's bundle to dist/android.

import { join } from 'node:path';
import { fail, installPackages, root, run } from './commands.mjs';
import { exportCommand, platforms } from './export-command.mjs';
import { writeLicenses } from './licenses.mjs';

const named = process.argv.slice(2);
if (!named.every((name) => platforms.includes(name))) fail('npm run build [-- web|android]');

installPackages();
const generated = await run('npm', ['run', '--silent', 'generate'], { quiet: true });
if (generated.code !== 0) fail(generated.output);

for (const platform of named.length > 0 ? named : platforms) {
  const [command, ...args] = exportCommand(platform);
  const { code } = await run(command, args);
  if (code !== 0) process.exit(code);
  if (platform === 'web') writeLicenses(root, join(root, 'dist/web/licenses.txt'));
}
