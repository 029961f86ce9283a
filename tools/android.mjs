// npm run android: the Android project, generated from app.config.ts and built by Gradle. See docs/android.md.

import { copyFileSync, existsSync, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { installPackages, fail, root, run } from './commands.mjs';
import { FOR_DEVICE } from './environment.mjs';
import { writeLicenses } from './licenses.mjs';

/** What Gradle builds into a file, by the name on the command line. */
const FILES = {
  apk: { task: 'assembleRelease', output: 'apk/release/app-release.apk', copy: 'dist/zarvo-weather.apk' },
  bundle: { task: 'bundleRelease', output: 'bundle/release/app-release.aab', copy: 'dist/zarvo-weather.aab' },
};

const [kind, ...rest] = process.argv.slice(2);
if (rest.length > 0 || (kind && !Object.hasOwn(FILES, kind)))
  fail(
    'npm run android: installs the application on the connected phone\nnpm run android -- apk|bundle: builds a file',
  );

installPackages();
const generated = await run('expo', ['prebuild', '--platform', 'android', '--no-install', '--clean'], {
  env: FOR_DEVICE,
});
if (generated.code !== 0) process.exit(generated.code);
const folder = join(root, 'android');
writeLicenses(root, join(folder, 'app/src/main/assets/licenses.txt'));

const sdk = process.env.ANDROID_HOME ?? process.env.ANDROID_SDK_ROOT;
if (!sdk || !existsSync(sdk)) {
  fail('The project is in android/. To build it, install the Android SDK and set ANDROID_HOME.');
}

const env = {
  ...FOR_DEVICE,
  GRADLE_OPTS: [
    // The generated project allows half of it, which can be too little for the last lint task.
    '-Dorg.gradle.jvmargs="-Xmx4g -XX:MaxMetaspaceSize=1g"',
    process.env.GRADLE_OPTS,
    // The daemon would keep the passwords, and look for Node where the terminal that started it did.
    '-Dorg.gradle.daemon=false',
  ].join(' '),
};
if (!kind) {
  const installed = await run('expo', ['run:android', '--variant', 'release', '--no-bundler'], { env });
  process.exit(installed.code);
}

const { task, output, copy } = FILES[kind];
const built = await run(join(folder, 'gradlew'), [`app:${task}`], { env, folder });
if (built.code !== 0) process.exit(built.code);
// The next run deletes android/.
mkdirSync(join(root, 'dist'), { recursive: true });
copyFileSync(join(folder, 'app/build/outputs', output), join(root, copy));
const key = process.env.ZARVO_KEYSTORE_FILE ? 'your key' : "the project template's public key";
const profile = process.env.ZARVO_BUILD_PROFILE || 'development (not for a store)';
console.log(`Built ${copy}, signed with ${key}. Build profile: ${profile}.`);
