import type { AdvertisingModule } from '../advertising';
import { simulateNativeCall, getPhoneSetup, logNativeCall } from '../browser-phone';

declare module '../browser-phone' {
  interface PhoneSetup {
    /** How the start of the ad SDK goes wrong. By default it succeeds. */
    advertisingStart?: 'no module' | 'bridge not configured' | 'refused' | 'not ready';
  }
}

const failsAs = (failure: NonNullable<ReturnType<typeof getPhoneSetup>['advertisingStart']>) =>
  getPhoneSetup().advertisingStart === failure;

const simulate = <Result>(call: string, result: Result, detail?: unknown) =>
  simulateNativeCall('advertising', call, detail, () => result);
const log = (call: string) => (detail: unknown) => logNativeCall('advertising', call, detail);

export function createAdvertisingStandIn(): AdvertisingModule | null {
  if (failsAs('no module')) return null;
  return {
    initialize: () =>
      simulate(
        'initialize',
        failsAs('refused') ? { success: false, message: 'refused' } : { success: true, message: '' },
      ),
    isAdBridgeConfigured: () => !failsAs('bridge not configured'),
    isPXAdManagerReady: () => simulate('isPXAdManagerReady', !failsAs('not ready')),
    releaseAd: (reference) => log('releaseAd')({ reference }),
    refreshAd: (reference, options) => simulate('refreshAd', null, { reference, options }),
    getAds: (adUnitPath, requestConfig) => simulate('getAds', [], { adUnitPath, requestConfig }),
    getCurrentOvixGam: (waitMs) => simulate('getCurrentOvixGam', null, { waitMs }),
    getAdManagerConfig: () => simulate('getAdManagerConfig', {}),
    setRemoteConfig: log('setRemoteConfig'),
    setRemoteConfigEnabled(enabled) {
      log('setRemoteConfigEnabled')({ enabled });
      return true;
    },
  };
}
