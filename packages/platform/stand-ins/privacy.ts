import { getPhoneSetup } from '../browser-phone';
import type { Consent, Identity, PrivacyModule } from '../privacy';
import { createLoggingModule } from './logging-module';

declare module '../browser-phone' {
  interface PhoneSetup {
    /** Null for a phone without a consent record. */
    consent?: Consent | null;
    identity?: Identity;
  }
}

/** A browser has no consent screen, so its user has opted in to nothing. */
const nothingOptedIn: Consent = { record: { jurisdictionType: 'GDPR' }, isGDPR: true };

export const createPrivacyStandIn = () =>
  createLoggingModule<PrivacyModule>('privacy', () => {
    const { consent = nothingOptedIn, identity } = getPhoneSetup();
    return { getConsent: consent, getIdentity: identity };
  });
