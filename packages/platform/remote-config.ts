import { readPhoneState, writePhoneState } from './browser-memory';
import { simulateNativeCall } from './browser-phone';
import { getBuildExtras } from './build-extras';

export type RemoteValue = {
  /** From the server, from the defaults that the application has set, or from neither. */
  source: 'remote' | 'default' | 'static';
  asBoolean: () => boolean;
  asString: () => string;
  asNumber: () => number;
};

export type RemoteDefaults = Record<string, string | number | boolean>;

let defaults: RemoteDefaults = {};
let active: RemoteDefaults = {};

/** The strings that Firebase Remote Config reads as true. */
const truthy = /^(1|true|t|yes|y|on)$/i;

export const setDefaults = (values: RemoteDefaults): Promise<void> =>
  simulateNativeCall('remote-config', 'setDefaults', values, () => void (defaults = values));

export const setMinimumFetchInterval = (milliseconds: number): Promise<void> =>
  simulateNativeCall('remote-config', 'setMinimumFetchInterval', { milliseconds }, () => {});

/** Settles when the values that were last activated can be read. There may be none. */
export const ensureInitialized = (): Promise<void> =>
  simulateNativeCall('remote-config', 'ensureInitialized', undefined, () => {
    active = readPhoneState('remote-config', {});
  });

export const fetchAndActivate = (): Promise<void> =>
  simulateNativeCall('remote-config', 'fetchAndActivate', undefined, async () => {
    const { contentGatewayUrl } = getBuildExtras().settings as { contentGatewayUrl: string };
    const response = await fetch(new URL('/remote-config.json', new URL(contentGatewayUrl, location.href)));
    if (!response.ok)
      throw new Error(`Fetching the remote configuration failed with status ${response.status}`);
    active = (await response.json()) as RemoteDefaults;
    writePhoneState('remote-config', active);
  });

export function getValue(name: string): RemoteValue {
  const source = Object.hasOwn(active, name)
    ? 'remote'
    : Object.hasOwn(defaults, name)
      ? 'default'
      : 'static';
  const text = String(
    { remote: active, default: defaults, static: {} as RemoteDefaults }[source][name] ?? '',
  );
  return {
    source,
    asBoolean: () => truthy.test(text),
    asString: () => text,
    asNumber: () => Number(text) || 0,
  };
}
