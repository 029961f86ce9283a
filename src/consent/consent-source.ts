import type { ConsentSource } from '@packages/analytics';
import { addConsentChangeListener, getConsent, getIdentity } from '@packages/platform/privacy';

/** Adapts the native privacy module to the analytics library. */
export const weatherConsentSource: ConsentSource = {
  async getConsent() {
    const consent = await getConsent();
    return consent && { record: consent.record, isGDPR: consent.isGDPR, guid: consent.guid ?? undefined };
  },
  getIdentity,
  subscribe: addConsentChangeListener,
};
