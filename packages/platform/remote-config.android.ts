import {
  activate,
  fetchAndActivate as fetchAndActivateValues,
  getRemoteConfig,
  getValue as readValue,
} from '@react-native-firebase/remote-config';
import type { RemoteDefaults, RemoteValue } from './remote-config';

/** The instance methods behind the `defaultConfig` and `settings` setters, which drop a failure. */
type AwaitableSetters = {
  setDefaults(values: RemoteDefaults): Promise<unknown>;
  setConfigSettings(settings: { minimumFetchIntervalMillis: number }): Promise<unknown>;
};
const getSetters = () => getRemoteConfig() as unknown as AwaitableSetters;

export async function setDefaults(values: RemoteDefaults): Promise<void> {
  await getSetters().setDefaults(values);
}

export async function setMinimumFetchInterval(milliseconds: number): Promise<void> {
  await getSetters().setConfigSettings({ minimumFetchIntervalMillis: milliseconds });
}

/**
 * `activate` reads the stored values without a request. The library's own `ensureInitialized` blocks the thread that
 * all native modules share until a fetch has ended, and storage, and so the weather, would queue behind it.
 */
export async function ensureInitialized(): Promise<void> {
  await activate(getRemoteConfig());
}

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
