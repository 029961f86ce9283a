import { getPhoneSetup } from '../browser-phone';
import type { Consent, Identity, PrivacyModule } from '../privacy';
import { createLoggingModule } from './logging-module';

declare module '../browser-phone' {
  interface PhoneSetup {
    consent?: Consent;
    identity?: Identity;
  }
}

export const createPrivacyStandIn = () =>
  createLoggingModule<PrivacyModule>('privacy', () => ({
    getConsent: getPhoneSetup().consent,
    getIdentity: getPhoneSetup().identity,
  }));
