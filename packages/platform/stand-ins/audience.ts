import type { AudienceModule } from '../audience';
import { simulateNativeCall } from '../browser-phone';

/** Measurement, once started, goes on for as long as the page lives. */
export function createAudienceStandIn(): AudienceModule {
  let isStarted = false;
  return {
    get isStarted() {
      return isStarted;
    },
    enable: (publisherId, labels, consent, browserId) =>
      simulateNativeCall('audience', 'enableMeasurement', { publisherId, labels, consent, browserId }, () => {
        isStarted = true;
      }),
    updateConsent: (consent, browserId) =>
      simulateNativeCall('audience', 'updateMeasurementConsent', { consent, browserId }, () => {}),
  };
}
