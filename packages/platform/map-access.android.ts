import { NativeModules } from 'react-native';

type MapModule = { setAccessToken: (token: string) => Promise<unknown> };

/** Calls the native module directly: the library's JavaScript is large and must not load before a map mounts. */
export function setMapAccessToken(token: string): void {
  const map = NativeModules.RNMBXModule as MapModule | undefined;
  void map?.setAccessToken(token).catch(() => {});
}

export const supportsProviderStyles: boolean = true;
