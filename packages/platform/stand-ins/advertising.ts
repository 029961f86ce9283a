import type { AdvertisingModule } from '../advertising';
import { askPhone, tellPhone } from '../browser-phone';

export function createAdvertisingStandIn(): AdvertisingModule {
  const ask = <Answer>(call: string, answer: Answer) =>
    askPhone('advertising', call, undefined, () => answer);
  return {
    initialize: () => ask('initialize', { success: true, message: '' }),
    isAdBridgeConfigured: () => true,
    isPXAdManagerReady: () => ask('isPXAdManagerReady', true),
    setRemoteConfig: (config) => tellPhone('advertising', 'setRemoteConfig', config),
    setRemoteConfigEnabled: (enabled) => {
      tellPhone('advertising', 'setRemoteConfigEnabled', { enabled });
      return true;
    },
    releaseAd: (reference) => tellPhone('advertising', 'releaseAd', { reference }),
  };
}
