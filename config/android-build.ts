import { readFileSync } from 'node:fs';
import { isStoreLane } from '../src/core/store-lanes.ts';
import { type Environment, readUrls, readBuildProfile } from './build-settings.ts';
import exampleFirebaseFile from './google-services.local.json' with { type: 'json' };

const EXAMPLE_FIREBASE_FILE = './config/google-services.local.json';

/** A browser resolves a path against the page's origin. A device has no origin. */
const NEEDED_ON_DEVICE = ['ZARVO_GATEWAY_URL', 'ZARVO_GEOCODING_URL'];

function checkUrl(name: string, url: string, build: { isForStore: boolean; isForDevice: boolean }) {
  if (build.isForStore && !url.startsWith('https:')) {
    throw new Error(`${name} must be an https: URL in a store build; it is "${url}"`);
  }
  if (build.isForDevice && NEEDED_ON_DEVICE.includes(name) && url.startsWith('/')) {
    throw new Error(`${name} must be an absolute URL that the phone can reach; it is "${url}"`);
  }
}

/** Compares the project, not the path: a copy of the example has no keys either. */
function checkStoreFirebaseFile(path: string) {
  let projectId: string;
  try {
    projectId = (JSON.parse(readFileSync(path, 'utf8')) as typeof exampleFirebaseFile).project_info
      .project_id;
  } catch (cause) {
    throw new Error(`GOOGLE_SERVICES_FILE must name a google-services.json; it is "${path}"`, { cause });
  }
  if (projectId === exampleFirebaseFile.project_info.project_id) {
    throw new Error('GOOGLE_SERVICES_FILE must name your Firebase project in a store build, not the example');
  }
}

/** The settings of the native project. Throws, naming the setting, for a build that could never work. */
export function readAndroidBuild(environment: Environment) {
  const isForStore = isStoreLane(readBuildProfile(environment));
  const isForDevice = environment.ZARVO_BUILD_TARGET === 'device';
  const urls = readUrls(environment);
  const googleServicesFile = environment.GOOGLE_SERVICES_FILE || EXAMPLE_FIREBASE_FILE;
  const hasTelemetry = Boolean(environment.ZARVO_TELEMETRY_APP_ID);

  for (const { name, url } of urls) checkUrl(name, url, { isForStore, isForDevice });
  if (isForStore) checkStoreFirebaseFile(googleServicesFile);
  if (hasTelemetry && !environment.ZARVO_TELEMETRY_API_TOKEN) {
    throw new Error('ZARVO_TELEMETRY_API_TOKEN must be set together with ZARVO_TELEMETRY_APP_ID');
  }

  return {
    googleServicesFile,
    hasTelemetry,
    // A release build refuses plain HTTP without this. A store build has no such URL.
    usesCleartextTraffic: urls.some(({ url }) => url.startsWith('http:')),
  };
}
