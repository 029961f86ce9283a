import type { ConsentRecord } from '@packages/analytics';

// 1-based positions in the IAB consent strings.
const REQUIRED_PURPOSES = [1, 5];
const MEASUREMENT_VENDOR = 77;

const isAgreed = (bits: unknown, number: number) => typeof bits === 'string' && bits[number - 1] === '1';

export const ZarvoComScoreConsent = {
  hasConsent(record: ConsentRecord | null | undefined, isGDPR: boolean): boolean {
    const sale = record?.sellPersonalInformation;
    if (typeof sale !== 'string' || sale.toLowerCase() !== 'optedin') return false;
    if (!isGDPR) return true;
    return (
      REQUIRED_PURPOSES.every((purpose) => isAgreed(record?.iabParsedPurposeConsents, purpose)) &&
      isAgreed(record?.iabParsedVendorConsents, MEASUREMENT_VENDOR)
    );
  },
};
