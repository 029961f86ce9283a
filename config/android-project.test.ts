// Generates the Android project as `npm run android` does, in a temporary folder, and reads what Gradle would get.

import { execFile } from 'node:child_process';
import { existsSync, globSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { commandEnvironment, FOR_DEVICE } from '../tools/environment.mjs';
import { copyProject } from '../tools/test-project.ts';
import type { Environment } from './build-settings.ts';

/**
 * Four minutes for one test, which generates a whole project in a fresh copy.
 */
const GENERATION_TIMEOUT_MS = 240_000;
const MAIN = 'android/app/src/main';
const API_TOKEN = '0123456789abcdef0123456789abcdef';
/**
 * Serves as both the keystore's and the key's password, so that one search through the generated
 * files finds a leak of either.
 */
const KEY_PASSWORD = 'only-for-gradle';

/**
 * Passes on only HOME and PATH from the caller, so a developer's own settings cannot change the
 * result. The folder of binaries is made absolute because the command runs in the copy, where a
 * relative path would mean another place.
 */
async function generateProject(variables: Environment) {
  const folder = copyProject();
  const { HOME, PATH } = process.env;
  const env = commandEnvironment({ HOME, PATH, ...variables }, resolve('node_modules/.bin'));
  // Splits at spaces, so no argument may contain one. A command that exits with an error rejects
  // the promise and fails the test there.
  const expo = (args: string) => promisify(execFile)('expo', args.split(' '), { cwd: folder, env });
  await expo('prebuild --platform android --no-install');

  const read = (path: string) => readFileSync(join(folder, path), 'utf8');
  const has = (path: string) => existsSync(join(folder, path));
  // The manifest exists only after the prebuild above, and reading it here throws at once if none
  // was written.
  return { folder, expo, read, has, manifest: read(`${MAIN}/AndroidManifest.xml`) };
}

/** Approximates Gradle's manifest merger, without the permissions of prebuilt AARs. */
function mergedPermissions(appManifest: string) {
  const libraries = globSync('node_modules/{*,@*/*}/android/src/main/AndroidManifest.xml');
  const manifests = [appManifest, ...libraries.map((path) => readFileSync(path, 'utf8'))];
  const tags = manifests.flatMap((manifest) => manifest.match(/<uses-permission[^>]*>/g) ?? []);
  // Keeps the last part of the name: "android.permission.INTERNET" becomes "INTERNET". A tag whose
  // name does not fit the pattern makes this throw instead of being passed over.
  const nameOf = (tag: string) => /android:name="[\w.]*?(\w+)"/.exec(tag)![1]!;
  const removed = tags.filter((tag) => tag.includes('tools:node="remove"')).map(nameOf);
  // A removal in one manifest strikes the name from all of them, including the tag that carries
  // the removal. The set merges permissions that several libraries declare.
  return new Set(tags.map(nameOf).filter((name) => !removed.includes(name)));
}

it(
  'generates a project without settings: few permissions, no plain HTTP, no mirroring, no telemetry',
  { timeout: GENERATION_TIMEOUT_MS },
  async () => {
    const { manifest, read, has } = await generateProject({});

    // Compares the whole set, so a library that brings a new permission fails here until the list
    // is changed on purpose.
    expect(mergedPermissions(manifest)).toEqual(
      new Set([
        'ACCESS_BACKGROUND_LOCATION',
        'ACCESS_COARSE_LOCATION',
        'ACCESS_FINE_LOCATION',
        'ACCESS_NETWORK_STATE',
        'DETECT_SCREEN_CAPTURE',
        'INTERNET',
        'POST_NOTIFICATIONS',
        'RECEIVE_BOOT_COMPLETED',
        'VIBRATE',
        'WAKE_LOCK',
      ]),
    );
    // Holds whether the attribute is absent or "false".
    expect(manifest).not.toContain('usesCleartextTraffic="true"');
    expect(manifest).toContain('android:supportsRtl="false"');
    // The lazy match splits the manifest into single filters first. The patterns below therefore
    // cannot join the scheme of one filter to the action of another, and further filters are
    // allowed.
    expect(manifest.match(/<intent-filter.*?<\/intent-filter>/gs)).toEqual(
      expect.arrayContaining([
        expect.stringMatching(/VIEW.*BROWSABLE.*android:scheme="zarvo-weather"/s),
        expect.stringMatching(
          /autoVerify="true".*VIEW.*scheme="https" android:host="weather\.zarvo\.example".*BROWSABLE/s,
        ),
      ]),
    );
    expect(manifest).toMatch(
      /firebase\.messaging\.default_notification_icon" android:resource="@drawable\/notification_icon"/,
    );
    expect(has(`${MAIN}/res/drawable-xxhdpi/notification_icon.png`)).toBe(true);
    expect(has('android/app/google-services.json')).toBe(true);
    expect(has(`${MAIN}/embrace-config.json`)).toBe(false);

    expect(manifest).toContain('android:allowBackup="true"');
    const backupRules = ['dataExtractionRules', 'fullBackupContent'].map((attribute) => {
      // Follows the name in the manifest to the file, so rules that exist but are not referred to
      // do not count. A missing attribute throws here.
      const [, name] = new RegExp(`android:${attribute}="@xml/(\\w+)"`).exec(manifest)!;
      return read(`${MAIN}/res/xml/${name}.xml`);
    });
    // Counted over both files: data extraction rules have separate sections for cloud backup and
    // device transfer, the older format is a single list, so 2 + 1 = 3.
    expect(
      backupRules.join('').match(/<exclude domain="sharedpref" path="TaskManagerModule.xml"/g),
    ).toHaveLength(3);

    // The folders follow the default package name, app.zarvo.weather.
    const activity = read(`${MAIN}/java/app/zarvo/weather/MainActivity.kt`);
    expect(activity).toMatch(/import android\.content\.Intent\n/);
    // Checks the order too: the intent must be replaced before `super.onCreate` runs. `[^]+`
    // crosses line ends, which `.` does not do here.
    expect(activity).toMatch(
      /savedInstanceState != null \|\| .*LAUNCHED_FROM_HISTORY.*\s+intent = Intent\(Intent\.ACTION_MAIN\)\s+}[^]+super\.onCreate/,
    );
    // Android does not update the activity's intent by itself, so `setIntent` has to come before
    // the call to `super`, or code run by that call would still read the old one.
    expect(activity).toMatch(/onNewIntent\(intent: Intent\) {\s+setIntent\(intent\)\s+super\.onNewIntent/);
  },
);

it(
  'generates a signed project for an http: gateway with telemetry, and keeps the secrets out of the application',
  { timeout: GENERATION_TIMEOUT_MS },
  async () => {
    // Only the gateway uses plain HTTP, which must be enough to allow it. The keystore's path is
    // absolute because the configuration is evaluated in the copy.
    const { folder, manifest, read, expo } = await generateProject({
      ...FOR_DEVICE,
      ZARVO_GATEWAY_URL: 'http://192.168.1.20:4100/graphql',
      ZARVO_GEOCODING_URL: 'https://maps.example/geocoding/v5/places',
      ZARVO_TELEMETRY_APP_ID: 'abcde',
      ZARVO_TELEMETRY_API_TOKEN: API_TOKEN,
      ZARVO_KEYSTORE_FILE: resolve('package.json'),
      ZARVO_KEYSTORE_PASSWORD: KEY_PASSWORD,
      ZARVO_KEY_ALIAS: 'upload',
      ZARVO_KEY_PASSWORD: KEY_PASSWORD,
    });

    expect(manifest).toContain('android:usesCleartextTraffic="true"');
    const telemetry = JSON.parse(read(`${MAIN}/embrace-config.json`));
    expect(telemetry).toMatchObject({ app_id: 'abcde', api_token: API_TOKEN });
    const patterns: string[] = telemetry.sdk_config.networking.disabled_url_patterns;
    // Treats the patterns as unanchored: a match anywhere in a URL keeps the request out of the
    // telemetry.
    const isRecorded = (url: string) => !patterns.some((pattern) => new RegExp(pattern).test(url));
    expect(isRecorded('http://192.168.1.20:4100/graphql')).toBe(true);
    // This URL holds the name of a place and the next one coordinates, so neither may be recorded,
    // while gateway requests still are.
    expect(isRecorded('https://maps.example/geocoding/v5/places/Oslo.json')).toBe(false);
    expect(isRecorded('https://maps.example/styles/v1/zarvo/dark/static/13.4,52.5,7/360x270@2x')).toBe(false);
    expect(read('android/build.gradle')).toContain('io.embrace:embrace-gradle-plugin');
    expect(read('android/app/build.gradle')).toContain('io.embrace.gradle');

    // Follows the path from the app's Gradle file, relative to its folder, to the script that is
    // really applied.
    const [, script] = /^apply from: '(.*)'$/m.exec(read('android/app/build.gradle'))!;
    expect(read(join('android/app', script!))).toContain('System.getenv("ZARVO_KEY_PASSWORD")');
    const generated = globSync('android/**/*.{gradle,properties,xml,json,kt}', { cwd: folder });
    // Looks for the password alone: the API token belongs in embrace-config.json, as checked
    // above.
    expect(generated.filter((path) => read(path).includes(KEY_PASSWORD))).toEqual([]);

    // The public configuration is the one that ships inside the application, so the identifier may
    // appear in it but neither secret.
    const { stdout: shippedConfig } = await expo('config --type public --json');
    expect(shippedConfig).toContain('"embraceAppId":"abcde"');
    expect(shippedConfig).not.toContain(API_TOKEN);
    expect(shippedConfig).not.toContain(KEY_PASSWORD);
  },
);
