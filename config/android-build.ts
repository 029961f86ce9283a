import { readFileSync } from 'node:fs';
import { isStoreLane } from '../src/core/store-lanes.ts';
import { type Environment, readAddresses, readBuildProfile } from './build-settings.ts';
import exampleFirebaseFile from './google-services.local.json' with { type: 'json' };

const EXAMPLE_FIREBASE_FILE = './config/google-services.local.json';

/** A browser resolves a path against the page's origin. A device has no origin. */
const NEEDED_ON_DEVICE = ['ZARVO_GATEWAY_URL', 'ZARVO_GEOCODING_URL'];

function checkAddress(name: string, address: string, build: { isForStore: boolean; isForDevice: boolean }) {
  if (build.isForStore && !address.startsWith('https:')) {
    throw new Error(`${name} must be an https: address in a store build; it is "${address}"`);
  }
  if (build.isForDevice && NEEDED_ON_DEVICE.includes(name) && address.startsWith('/')) {
    throw new Error(`${name} must be an absolute address that the phone can reach; it is "${address}"`);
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

/** The settings of the native project. A build that could never work stops here and names the setting. */
export function readAndroidBuild(environment: Environment) {
  const isForStore = isStoreLane(readBuildProfile(environment));
  const isForDevice = environment.ZARVO_BUILD_TARGET === 'device';
  const addresses = readAddresses(environment);
  const googleServicesFile = environment.GOOGLE_SERVICES_FILE || EXAMPLE_FIREBASE_FILE;
  const hasTelemetry = Boolean(environment.ZARVO_TELEMETRY_APP_ID);

  for (const { name, address } of addresses) checkAddress(name, address, { isForStore, isForDevice });
  if (isForStore) checkStoreFirebaseFile(googleServicesFile);
  if (hasTelemetry && !environment.ZARVO_TELEMETRY_API_TOKEN) {
    throw new Error('ZARVO_TELEMETRY_API_TOKEN must be set together with ZARVO_TELEMETRY_APP_ID');
  }

  return {
    googleServicesFile,
    hasTelemetry,
    // A release build refuses plain HTTP without this. A store build has no such address.
    usesCleartextTraffic: addresses.some(({ address }) => address.startsWith('http:')),
  };
}
