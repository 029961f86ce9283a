import type { ConsentSource } from '@analytics';
import { addConsentChangeListener, getConsent, getIdentity } from '@platform/privacy';

/** What the privacy module of the phone knows of the user's consent. */
export const weatherConsentSource: ConsentSource = {
  async getConsent() {
    const consent = await getConsent();
    return consent && { record: consent.record, isGDPR: consent.isGDPR, guid: consent.guid ?? undefined };
  },
  getIdentity,
  subscribe: addConsentChangeListener,
};
