/*
 * Wraps the native ad module in plain functions that fill in default arguments and cope with
 * methods an installed module lacks. A null module is replaced by a fallback object whose start
 * reports failure and whose ad requests reject, so callers need no null checks. Remote config
 * takes an extra step: it is shaped first and reaches the native side only if something is left to
 * apply.
 */
import type { AdSdkConfig, AdvertisingModule, RefreshOptions } from '@packages/platform/advertising';
import type { AdRequestConfig } from '@packages/platform/advertising-view';
import { shapeRemoteConfig } from './shape-remote-config';
import { warn } from './warn';

const MISSING_MODULE = 'The native module "PXSDK" is not available';
/**
 * A function, so that each call gets its own rejected promise; one made at import would be an
 * unhandled rejection before anyone used it.
 */
const rejectAsMissing = () => Promise.reject(new Error(MISSING_MODULE));

/** A build without the native module behaves like an SDK that refuses to start. */
const missingModule: AdvertisingModule = {
  initialize: async () => ({ success: false, message: MISSING_MODULE }),
  isAdBridgeConfigured: () => false,
  isPXAdManagerReady: async () => false,
  releaseAd: () => {},
  refreshAd: rejectAsMissing,
  getAds: rejectAsMissing,
  getCurrentOvixGam: rejectAsMissing,
  getAdManagerConfig: rejectAsMissing,
};

/** The operations of the native module with their defaults and guards. Its exceptions reach the caller. */
export function createOperations(nativeModule: AdvertisingModule | null) {
  // The fallback has none of the optional methods, so the guards below cover a null module too.
  const native = nativeModule ?? missingModule;
  return {
    initialize: () => native.initialize(),
    isAdBridgeConfigured: () => native.isAdBridgeConfigured(),
    isPXAdManagerReady: () => native.isPXAdManagerReady(),
    getAdManagerConfig: () => native.getAdManagerConfig(),
    releaseAd: (reference: string) => native.releaseAd(reference),

    getAds: ({ adUnitPath, requestConfig }: { adUnitPath?: string; requestConfig?: AdRequestConfig } = {}) =>
      native.getAds(adUnitPath ?? '', requestConfig ?? null),

    // Either field being truthy passes the whole options object on; `{}` or no options leads to a
    // call with the reference alone.
    refreshAd: (reference: string, options?: RefreshOptions) =>
      options?.customInstrumentation || options?.iabContextualData
        ? native.refreshAd(reference, options)
        : native.refreshAd(reference),

    getCurrentOvixGam: ({ waitMs }: { waitMs?: number } = {}) => native.getCurrentOvixGam(waitMs ?? 0),

    setRemoteConfig(config: AdSdkConfig) {
      // Checked before shaping, so a module that lacks the method yields this one warning and none
      // about the form of the config.
      if (!native.setRemoteConfig) {
        warn(
          'setRemoteConfig is missing from the installed native module and the app-provided remote config was NOT applied',
        );
        return;
      }
      const shaped = shapeRemoteConfig(config);
      if (shaped) native.setRemoteConfig(shaped);
    },

    /** Switches the Tornel mode, in which slots are configured by placement. Returns whether the SDK took it. */
    setRemoteConfigEnabled(enabled: boolean): boolean {
      if (native.setRemoteConfigEnabled) return native.setRemoteConfigEnabled(enabled);
      if (!enabled) {
        warn(
          'setRemoteConfigEnabled is missing from the installed native module, so Tornel config mode was NOT turned off',
        );
      }
      return false;
    },

    // Here and in the four operations below, a missing native method makes the call a silent no-op
    // that returns undefined.
    setLocalPlacementConfig: (config: AdSdkConfig) => native.setLocalPlacementConfig?.(config),
    updateZamFeaturesConfig: (config: AdSdkConfig) => native.updateZamFeaturesConfig?.(config),
    setExperimentBuckets: (buckets: string[]) => native.setExperimentBuckets?.(buckets),
    insertGamKVs: (values: Record<string, string>) => native.insertGamKVs?.(values),
    insertPrebidKVs: (values: Record<string, string>) => native.insertPrebidKVs?.(values),
  };
}
