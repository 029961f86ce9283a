import type { AdvertisingModule } from '../advertising';
import { askPhone, getPhoneSetup, tellPhone } from '../browser-phone';

declare module '../browser-phone' {
  interface PhoneSetup {
    /** How the start of the ad SDK goes wrong. By default it succeeds. */
    advertisingStart?: 'no module' | 'bridge not configured' | 'refused' | 'not ready';
  }
}

const failsAs = (failure: NonNullable<ReturnType<typeof getPhoneSetup>['advertisingStart']>) =>
  getPhoneSetup().advertisingStart === failure;

const ask = <Answer>(call: string, answer: Answer, detail?: unknown) =>
  askPhone('advertising', call, detail, () => answer);
const tell = (call: string) => (detail: unknown) => tellPhone('advertising', call, detail);

export function createAdvertisingStandIn(): AdvertisingModule | null {
  if (failsAs('no module')) return null;
  return {
    initialize: () =>
      ask(
        'initialize',
        failsAs('refused') ? { success: false, message: 'refused' } : { success: true, message: '' },
      ),
    isAdBridgeConfigured: () => !failsAs('bridge not configured'),
    isPXAdManagerReady: () => ask('isPXAdManagerReady', !failsAs('not ready')),
    releaseAd: (reference) => tell('releaseAd')({ reference }),
    refreshAd: (reference, options) => ask('refreshAd', null, { reference, options }),
    getAds: (adUnitPath, requestConfig) => ask('getAds', [], { adUnitPath, requestConfig }),
    getCurrentOvixGam: (waitMs) => ask('getCurrentOvixGam', null, { waitMs }),
    getAdManagerConfig: () => ask('getAdManagerConfig', {}),
    setRemoteConfig: tell('setRemoteConfig'),
    setRemoteConfigEnabled(enabled) {
      tell('setRemoteConfigEnabled')({ enabled });
      return true;
    },
  };
}
