import { findNativeModule } from './native-module';

export type AdvertisingModule = {
  initialize: () => Promise<{ success: boolean; message: string }>;
  isAdBridgeConfigured: () => boolean;
  isPXAdManagerReady: () => Promise<boolean>;
  setRemoteConfig: (config: Record<string, unknown>) => void;
  setRemoteConfigEnabled: (enabled: boolean) => boolean;
  releaseAd: (reference: string) => void;
};

/**
 * The native side of the advertisements, null where it is missing. Older ones lack some operations:
 * whoever calls them says what that means.
 */
export const getAdvertisingModule = (): Partial<AdvertisingModule> | null => findNativeModule('PXSDK');
