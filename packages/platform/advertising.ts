import type { AdRequestConfig } from './advertising-view';
import { findNativeModule } from './native-module';

export type AdSdkConfig = Record<string, unknown>;

export type RefreshOptions = {
  customInstrumentation?: Record<string, string>;
  iabContextualData?: Record<string, unknown>;
};

export type AdvertisingModule = {
  initialize: () => Promise<{ success: boolean; message: string }>;
  isAdBridgeConfigured: () => boolean;
  isPXAdManagerReady: () => Promise<boolean>;
  /** Takes an ad reference or a slot identifier, as does `refreshAd`. */
  releaseAd: (reference: string) => void;
  refreshAd: (reference: string, options?: RefreshOptions) => Promise<unknown>;
  getAds: (adUnitPath: string, requestConfig: AdRequestConfig | null) => Promise<unknown>;
  getCurrentOvixGam: (waitMs: number) => Promise<unknown>;
  getAdManagerConfig: () => Promise<unknown>;

  // An older module lacks these.
  setRemoteConfig?: (config: AdSdkConfig) => void;
  setRemoteConfigEnabled?: (enabled: boolean) => boolean;
  setLocalPlacementConfig?: (config: AdSdkConfig) => void;
  updateZamFeaturesConfig?: (config: AdSdkConfig) => void;
  setExperimentBuckets?: (buckets: string[]) => void;
  insertGamKVs?: (values: Record<string, string>) => void;
  insertPrebidKVs?: (values: Record<string, string>) => void;
};

/** The native side of the ad SDK, or null in a build without it. */
export const getAdvertisingModule = () => findNativeModule('PXSDK') as AdvertisingModule | null;
