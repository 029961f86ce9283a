import * as remoteConfig from '@packages/platform/remote-config';
import { type Features, remoteConfigFeatureNames } from './catalog';

type FeatureRemoteConfig = typeof remoteConfig;

const ONE_HOUR_MS = 3_600_000;

export const createFeatureRemoteConfig = (): FeatureRemoteConfig => remoteConfig;

export const firebaseMinimumFetchIntervalMillis = (isDevelopmentBuild: boolean) =>
  isDevelopmentBuild ? 0 : ONE_HOUR_MS;

/** Resolves once the values that an earlier launch activated are readable. */
export async function initializeFeatureRemoteConfig(
  instance: FeatureRemoteConfig,
  buildFeatures: Features,
  isDevelopmentBuild: boolean,
) {
  const defaults = remoteConfigFeatureNames.map((name) => [name, buildFeatures[name]] as const);
  await instance.setDefaults(Object.fromEntries(defaults));
  await instance.setMinimumFetchInterval(firebaseMinimumFetchIntervalMillis(isDevelopmentBuild));
  await instance.ensureInitialized();
}

/** Firebase skips the request within the minimum fetch interval. */
export const refreshFeatureRemoteConfig = (instance: FeatureRemoteConfig) => instance.fetchAndActivate();

/** Only values from the server: in-app defaults and static values override nothing. */
export function readFirebaseFeatureValues(instance: FeatureRemoteConfig): Partial<Features> {
  const values = remoteConfigFeatureNames.map((name) => [name, instance.getValue(name)] as const);
  return Object.fromEntries(
    values.filter(([, value]) => value.source === 'remote').map(([name, value]) => [name, value.asBoolean()]),
  );
}
