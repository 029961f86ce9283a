// npm run android: the Android project, generated from app.config.ts and built by Gradle.

import { existsSync } from 'node:fs';
import { installPackages, fail, run } from './commands.mjs';
import { FOR_DEVICE } from './environment.mjs';

installPackages();
const generated = await run('expo', ['prebuild', '--platform', 'android', '--no-install', '--clean'], {
  env: FOR_DEVICE,
});
if (generated.code !== 0) process.exit(generated.code);

const sdk = process.env.ANDROID_HOME ?? process.env.ANDROID_SDK_ROOT;
if (!sdk || !existsSync(sdk)) {
  fail('The project is in android/. To build it, install the Android SDK and set ANDROID_HOME.');
}
const built = await run('expo', ['run:android', '--variant', 'release'], { env: FOR_DEVICE });
process.exit(built.code);
