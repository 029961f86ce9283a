import { findNativeModule } from '@packages/platform/native-module';
import type { ConsentSource } from './consent';

const findModule = () => findNativeModule('ZAConsent');

/** The library's default source. Without the native module no consent is known, so everything is denied. */
export const nativeConsentSource: ConsentSource = {
  async getConsent() {
    const consent = await findModule()?.getConsent?.();
    return consent
      ? { record: consent.record, isGDPR: consent.isGDPR, guid: consent.guid ?? undefined }
      : null;
  },
  getIdentity: async () => (await findModule()?.getIdentity?.()) ?? { sid: null, bid: null },
  subscribe(listener) {
    const subscription = findModule()?.addListener?.('onConsentChange', () => listener());
    return () => subscription?.remove();
  },
};
