/*
 * Runs the two readers of build settings on many sets of variables and checks either the values
 * they return or the setting that their error names. A case goes through `configure`, which passes
 * its variables to `commandEnvironment` and hands the result to `readBuildExtras` and
 * `readAndroidBuild`. The sets `lan`, `secure` and `store` are valid starting points; a case
 * spreads one and changes what it is about. The Firebase files lie in a temporary folder that all
 * cases share and that is removed at the end.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { resolveBuildFeatures } from '../src/core/features/resolution.ts';
import { storeLanes } from '../src/core/store-lanes.ts';
import { commandEnvironment, FOR_DEVICE } from '../tools/environment.mjs';
import { readAndroidBuild } from './android-build.ts';
import { type Environment, readBuildExtras } from './build-settings.ts';

/**
 * Created while the file loads, not in a hook: the tables of `it.each` below already call
 * `firebaseFile` and join paths to this folder before any hook runs.
 */
const folder = mkdtempSync(join(tmpdir(), 'firebase-'));
afterAll(() => rmSync(folder, { recursive: true }));

/**
 * Copies the example with another project ID and leaves its package names alone, so the copy still
 * passes the package check. Called with "zarvo-local" it changes nothing but the path, which shows
 * that a store build is refused for the project and not for the file's name.
 */
function firebaseFile(projectId: string) {
  const path = join(folder, `${projectId}.json`);
  const example = readFileSync('config/google-services.local.json', 'utf8');
  writeFileSync(path, example.replaceAll('zarvo-local', projectId));
  return path;
}

/** What app.config.ts computes when an npm command is run with these variables. */
function configure(variables: Environment) {
  const environment = commandEnvironment(variables, 'bin');
  // The extras come first, so a malformed value fails in `readSetting` before the Android checks
  // see it. The rules for stores and devices get only values that are well formed.
  return { ...readBuildExtras(environment), ...readAndroidBuild(environment) };
}

/**
 * `checkSigning` asks only whether the keystore exists, so a JSON file will do here.
 */
const signing = {
  ZARVO_KEYSTORE_FILE: firebaseFile('stands-in-for-a-keystore'),
  ZARVO_KEYSTORE_PASSWORD: 'secret',
  ZARVO_KEY_ALIAS: 'upload',
  ZARVO_KEY_PASSWORD: 'secret',
};
/**
 * Names no geocoder: its default is derived from this gateway, which also satisfies the rule that
 * a device needs absolute URLs.
 */
const lan = { ...FOR_DEVICE, ZARVO_GATEWAY_URL: 'http://192.168.1.20:4100/graphql' };
const secure = { ...FOR_DEVICE, ZARVO_GATEWAY_URL: 'https://gateway.example/graphql' };
/**
 * Complete for a store, so that a case which spoils one setting can fail for that setting alone.
 */
const store = {
  ...secure,
  ...signing,
  ZARVO_BUILD_PROFILE: 'production',
  ZARVO_GEOCODING_URL: 'https://maps.example/geocoding',
  GOOGLE_SERVICES_FILE: firebaseFile('real-project'),
  FEATURE_ENVIRONMENT: 'release',
  ZARVO_MAP_TOKEN: 'public-token',
  ZARVO_MAP_USER: 'zarvo',
  ZARVO_MAP_STYLE_DARK: 'night',
  ZARVO_MAP_STYLE_LIGHT: 'day',
};
/**
 * Leaves the key out, so that the flags must come from the profile and CI.
 */
const { FEATURE_ENVIRONMENT: _, ...storeWithoutFlags } = store;

// One URL with plain HTTP is enough to allow it. Without settings the gateway and geocoder are
// bare paths, which do not begin with "http:".
it.each([
  ['no settings', {}, false],
  ['an http: gateway', lan, true],
  ['an https: gateway', secure, false],
  ['an http: geocoder only', { ...secure, ZARVO_GEOCODING_URL: 'http://10.0.2.2/geocoding' }, true],
  ['a store', store, false],
])('allows plain HTTP only where it is needed: %s', (_, variables, isAllowed) => {
  expect(configure(variables).usesCleartextTraffic).toBe(isAllowed);
});

// The geocoder's path replaces the gateway's own, so "/graphql" does not appear in the second
// result. An explicit URL wins over the derived one.
it.each([
  [{}, '/geocoding/v5/mapbox.places'],
  [lan, 'http://192.168.1.20:4100/geocoding/v5/mapbox.places'],
  [{ ...lan, ZARVO_GEOCODING_URL: 'https://maps.example/find' }, 'https://maps.example/find'],
])('finds the geocoder of %o at %s', (variables, url) => {
  expect(configure(variables).settings.mapboxGeocodingBaseUrl).toBe(url);
});

// A row holds the setting to be named, the reason for the test's title, and the variables. An
// empty string counts as missing for the map settings, as the row with two of them shows. The
// "broken" row is valid JSON without a list of clients, which must lead to the same message as an
// unreadable file.
it.each([
  ['ZARVO_GATEWAY_URL', 'missing on a device', FOR_DEVICE],
  ['ZARVO_GATEWAY_URL', 'malformed', { ZARVO_GATEWAY_URL: '192.168.1.20:4100' }],
  ['ZARVO_GEOCODING_URL', 'relative on a device', { ...lan, ZARVO_GEOCODING_URL: '/geocoding' }],
  ['ZARVO_GATEWAY_URL', 'missing for a store', { ZARVO_BUILD_PROFILE: 'beta', CI: 'true' }],
  ['ZARVO_GATEWAY_URL', 'http: for a store', { ...store, ...lan }],
  ['ZARVO_GEOCODING_URL', 'missing for a store', { ...store, ZARVO_GEOCODING_URL: undefined }],
  ['ZARVO_CAMPAIGN_URL', 'http: for a store', { ...store, ZARVO_CAMPAIGN_URL: 'http://social.example' }],
  ['ZARVO_AD_TELEMETRY_URL', 'http: for a store', { ...store, ZARVO_AD_TELEMETRY_URL: 'http://ads.example' }],
  ['ZARVO_AD_UNIT', 'no path', { ZARVO_AD_UNIT: 'weather_mid_center' }],
  ['ZARVO_AUDIENCE_PUBLISHER_ID', 'too short', { ZARVO_AUDIENCE_PUBLISHER_ID: '123' }],
  ['ZARVO_WEB_BRIDGE_DOMAINS', 'a whole top-level domain', { ZARVO_WEB_BRIDGE_DOMAINS: 'zarvo.example,com' }],
  ['GOOGLE_SERVICES_FILE', 'missing for a store', { ...store, GOOGLE_SERVICES_FILE: undefined }],
  [
    'GOOGLE_SERVICES_FILE',
    'a copy of the example',
    { ...store, GOOGLE_SERVICES_FILE: firebaseFile('zarvo-local') },
  ],
  ['GOOGLE_SERVICES_FILE', 'unreadable', { ...store, GOOGLE_SERVICES_FILE: join(folder, 'absent.json') }],
  ['GOOGLE_SERVICES_FILE', 'broken', { GOOGLE_SERVICES_FILE: 'package.json' }],
  ['GOOGLE_SERVICES_FILE', 'for another package', { ZARVO_ANDROID_PACKAGE: 'com.example.sky' }],
  ['ZARVO_ANDROID_PACKAGE', 'malformed', { ZARVO_ANDROID_PACKAGE: 'com.example.my-sky' }],
  ['ZARVO_BUILD_PROFILE', 'unknown', { ...store, ZARVO_BUILD_PROFILE: 'Production' }],
  ['ZARVO_KEYSTORE_FILE', 'absent', { ...store, ZARVO_KEYSTORE_FILE: join(folder, 'absent.jks') }],
  ['ZARVO_KEY_PASSWORD', 'missing for a store', { ...store, ZARVO_KEY_PASSWORD: undefined }],
  [
    'ZARVO_KEYSTORE_PASSWORD, ZARVO_KEY_ALIAS, ZARVO_KEY_PASSWORD',
    'missing beside the keystore',
    { ...secure, ZARVO_KEYSTORE_FILE: signing.ZARVO_KEYSTORE_FILE },
  ],
  ['ZARVO_MAP_TOKEN', 'missing for a store', { ...store, ZARVO_MAP_TOKEN: undefined }],
  [
    'ZARVO_MAP_USER, ZARVO_MAP_STYLE_LIGHT',
    'missing for a store',
    { ...store, ZARVO_MAP_USER: undefined, ZARVO_MAP_STYLE_LIGHT: '' },
  ],
  ['FEATURE_OVERRIDES', 'set for a store', { ...store, FEATURE_OVERRIDES: '{}' }],
  ['FEATURE_DEVELOPER_OVERRIDES', 'set for a store', { ...store, FEATURE_DEVELOPER_OVERRIDES: '{}' }],
  ['ZARVO_TELEMETRY_API_TOKEN', 'missing beside the identifier', { ZARVO_TELEMETRY_APP_ID: 'abcde' }],
])('throws an error that names %s when it is %s', (name, _, variables) => {
  // Anchored at the start, so a message that names several settings must list exactly these, in
  // this order.
  expect(() => configure(variables)).toThrow(new RegExp(`^${name} must`));
});

it.each([
  ['a developer', {}, 'local'],
  ['the tests in CI', { CI: 'true' }, 'local'],
  ['an explicit environment', { FEATURE_ENVIRONMENT: 'release' }, 'release'],
  ['production in CI', { ...storeWithoutFlags, CI: 'true' }, 'release'],
  ['beta in CI', { ...storeWithoutFlags, CI: 'true', ZARVO_BUILD_PROFILE: 'beta' }, 'prerelease'],
] as const)('gives a build for %s its feature flags', (_, variables, featureEnvironment) => {
  // Compares whole sets of flags, because the extras hold the resolved flags and not the name of
  // the environment they came from.
  expect(configure(variables).featureDefaults).toEqual(resolveBuildFeatures(featureEnvironment));
});

// Takes the lanes from the source, so a lane added there is tested without a change here.
it.each([...storeLanes])("never falls back on the developers' flags for %s", (profile) => {
  expect(() => configure({ ...storeWithoutFlags, ZARVO_BUILD_PROFILE: profile })).toThrow(
    `FEATURE_ENVIRONMENT must be set explicitly for a ${profile} build outside CI`,
  );
});
