// npm run android: the Android project, generated from app.config.ts and built by Gradle.

import { existsSync } from 'node:fs';
import { installPackages, fail, run } from './commands.mjs';

installPackages();
const generated = await run('expo', ['prebuild', '--platform', 'android', '--no-install', '--clean']);
if (generated.code !== 0) process.exit(generated.code);

const sdk = process.env.ANDROID_HOME ?? process.env.ANDROID_SDK_ROOT;
if (!sdk || !existsSync(sdk)) {
  fail('The project stands in android/. To build it, install the Android SDK and set ANDROID_HOME.');
}
const built = await run('expo', ['run:android', '--variant', 'release']);
process.exit(built.code);
