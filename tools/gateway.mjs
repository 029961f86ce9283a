// npm run gateway: the local weather service alone. npm run serve: with the built application.

import { installPackages, run } from './commands.mjs';

installPackages();
const { code } = await run('node', ['gateway/main.ts', ...process.argv.slice(2)]);
process.exit(code);
