import { NativeModules } from 'react-native';

type MapModule = { setAccessToken: (token: string) => Promise<unknown> };

/** Told to the native side directly: the map library is large and must not load before a map is shown. */
export function setMapAccessToken(token: string): void {
  const map = NativeModules.RNMBXModule as MapModule | undefined;
  void map?.setAccessToken(token).catch(() => {});
}

export const supportsProviderStyles: boolean = true;
