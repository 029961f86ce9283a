import { existsSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { isStoreLane } from '../src/core/store-lanes.ts';
import { type Environment, readUrls, readBuildProfile } from './build-settings.ts';
import exampleFirebaseFile from './google-services.local.json' with { type: 'json' };

const EXAMPLE_FIREBASE_FILE = './config/google-services.local.json';
const PACKAGE_NAME = /^[a-z][a-z\d_]*(\.[a-z][a-z\d_]*)+$/i;

/** A browser resolves a path against the page's origin. A device has no origin. */
const NEEDED_ON_DEVICE = ['ZARVO_GATEWAY_URL', 'ZARVO_GEOCODING_URL'];

/** release.gradle reads them from the environment, so that no file holds the passwords. */
const SIGNING_SETTINGS = [
  'ZARVO_KEYSTORE_FILE',
  'ZARVO_KEYSTORE_PASSWORD',
  'ZARVO_KEY_ALIAS',
  'ZARVO_KEY_PASSWORD',
];

/** Their defaults suit the local gateway only. */
const MAP_SETTINGS = ['ZARVO_MAP_TOKEN', 'ZARVO_MAP_USER', 'ZARVO_MAP_STYLE_DARK', 'ZARVO_MAP_STYLE_LIGHT'];

type Target = { isForStore: boolean; isForDevice: boolean };

function checkUrl(name: string, url: string, { isForStore, isForDevice }: Target) {
  if (isForStore && !url.startsWith('https:')) {
    throw new Error(`${name} must be an https: URL in a store build; it is "${url}"`);
  }
  if (isForDevice && NEEDED_ON_DEVICE.includes(name) && url.startsWith('/')) {
    throw new Error(`${name} must be an absolute URL that the phone can reach; it is "${url}"`);
  }
}

function readPackageName(environment: Environment) {
  const name = environment.ZARVO_ANDROID_PACKAGE ?? 'app.zarvo.weather';
  if (!PACKAGE_NAME.test(name)) {
    throw new Error(
      `ZARVO_ANDROID_PACKAGE must be a package name such as "com.example.sky"; it is "${name}"`,
    );
  }
  return name;
}

function readFirebaseFile(path: string) {
  try {
    // From the repository's root, as Expo does: the measured baseline reads the settings from a folder of its own.
    const text = readFileSync(resolve(import.meta.dirname, '..', path), 'utf8');
    const { project_info, client } = JSON.parse(text) as typeof exampleFirebaseFile;
    const packageNames = client.map(({ client_info }) => client_info.android_client_info.package_name);
    return { projectId: project_info.project_id, packageNames };
  } catch (cause) {
    throw new Error(`GOOGLE_SERVICES_FILE must name a google-services.json; it is "${path}"`, { cause });
  }
}

function checkFirebaseFile(path: string, packageName: string, isForStore: boolean) {
  const { projectId, packageNames } = readFirebaseFile(path);
  // The project, not the path: a copy of the example has no keys either.
  if (isForStore && projectId === exampleFirebaseFile.project_info.project_id) {
    throw new Error('GOOGLE_SERVICES_FILE must name your Firebase project in a store build, not the example');
  }
  // Google's Gradle plugin demands this too, but only minutes later.
  if (!packageNames.includes(packageName)) {
    throw new Error(
      `GOOGLE_SERVICES_FILE must name a file for the package "${packageName}" (ZARVO_ANDROID_PACKAGE); "${path}" is for "${packageNames.join('", "')}"`,
    );
  }
}

/** Without a key, Gradle signs a release with the one of the project template, which is public. */
function checkSigning(environment: Environment, isForStore: boolean) {
  const missing = SIGNING_SETTINGS.filter((name) => !environment[name]);
  if (missing.length > 0 && (isForStore || missing.length < SIGNING_SETTINGS.length)) {
    throw new Error(`${missing.join(', ')} must be set to sign the application`);
  }
  const file = environment.ZARVO_KEYSTORE_FILE;
  if (file && !existsSync(file)) {
    throw new Error(`ZARVO_KEYSTORE_FILE must name a keystore; there is no file "${file}"`);
  }
}

function checkMaps(environment: Environment) {
  const missing = MAP_SETTINGS.filter((name) => !environment[name]);
  if (missing.length > 0) {
    throw new Error(`${missing.join(', ')} must be set for the maps of a store build`);
  }
}

/** The settings of the native project. Throws, naming the setting, for a build that could never work. */
export function readAndroidBuild(environment: Environment) {
  const target = {
    isForStore: isStoreLane(readBuildProfile(environment)),
    isForDevice: environment.ZARVO_BUILD_TARGET === 'device',
  };
  const urls = readUrls(environment);
  const packageName = readPackageName(environment);
  const googleServicesFile = environment.GOOGLE_SERVICES_FILE || EXAMPLE_FIREBASE_FILE;
  const hasTelemetry = Boolean(environment.ZARVO_TELEMETRY_APP_ID);

  for (const { name, url } of urls) checkUrl(name, url, target);
  checkFirebaseFile(googleServicesFile, packageName, target.isForStore);
  if (target.isForStore) checkMaps(environment);
  if (target.isForDevice) checkSigning(environment, target.isForStore);
  if (hasTelemetry && !environment.ZARVO_TELEMETRY_API_TOKEN) {
    throw new Error('ZARVO_TELEMETRY_API_TOKEN must be set together with ZARVO_TELEMETRY_APP_ID');
  }

  return {
    packageName,
    googleServicesFile,
    hasTelemetry,
    // A release build refuses plain HTTP without this. A store build has no such URL.
    usesCleartextTraffic: urls.some(({ url }) => url.startsWith('http:')),
  };
}
