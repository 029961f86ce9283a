import {
  ensureInitialized as waitUntilInitialized,
  fetchAndActivate as fetchAndActivateValues,
  getRemoteConfig,
  getValue as readValue,
} from '@react-native-firebase/remote-config';
import type { RemoteDefaults, RemoteValue } from './remote-config';

export async function setDefaults(values: RemoteDefaults): Promise<void> {
  getRemoteConfig().defaultConfig = values;
}

export async function setMinimumFetchInterval(milliseconds: number): Promise<void> {
  const remoteConfig = getRemoteConfig();
  remoteConfig.settings = { ...remoteConfig.settings, minimumFetchIntervalMillis: milliseconds };
}

export const ensureInitialized = async (): Promise<void> => waitUntilInitialized(getRemoteConfig());

export async function fetchAndActivate(): Promise<void> {
  await fetchAndActivateValues(getRemoteConfig());
}

export function getValue(name: string): RemoteValue {
  const value = readValue(getRemoteConfig(), name);
  return {
    source: value.getSource(),
    asBoolean: () => value.asBoolean(),
    asString: () => value.asString(),
    asNumber: () => value.asNumber(),
  };
}
