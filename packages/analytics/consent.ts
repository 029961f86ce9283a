/** The fields of the user's privacy record, with values such as "optedIn". */
export type ConsentRecord = Record<string, unknown>;
export type ConsentState = { record?: ConsentRecord | null; isGDPR: boolean; guid?: string };

/** `sid` is the user id, `bid` the browser id. */
export type ConsentIdentity = { sid: string | null; bid: string | null };

export type ConsentSource = {
  /** Null when nothing is known of the user's consent. */
  getConsent: () => Promise<ConsentState | null>;
  getIdentity: () => Promise<ConsentIdentity>;
  /** Calls the listener at every change, until the returned function is called. */
  subscribe: (listener: () => void) => () => void;
};

type ConsentStatus = 'granted' | 'denied';

export type ResolvedConsent = {
  firebaseConsent: Record<
    'analyticsStorage' | 'adStorage' | 'adUserData' | 'adPersonalization',
    ConsentStatus
  >;
  /** Whether the user id and the browser id may be set. */
  setIdentifiers: boolean;
};

/** Every purpose that a user in the United States must agree to before advertising may use the data. */
const adPurposes = [
  'firstPartyAds',
  'sellPersonalInformation',
  'crossDeviceMapping',
  'accountMatching',
  'kivoAsThirdParty',
];

const toStatus = (isGranted: boolean): ConsentStatus => (isGranted ? 'granted' : 'denied');

/** Ad storage is never granted. */
const granting = (analytics: boolean, adData: boolean): ResolvedConsent => ({
  firebaseConsent: {
    analyticsStorage: toStatus(analytics),
    adStorage: 'denied',
    adUserData: toStatus(adData),
    adPersonalization: toStatus(adData),
  },
  setIdentifiers: analytics,
});

export function resolveConsent(consent: ConsentState | null): ResolvedConsent {
  const record = consent?.record;
  if (!record) return granting(false, false);

  const isOptedIn = (purpose: string) => record[purpose] === 'optedIn';
  // A US or CCPA jurisdiction takes precedence over `isGDPR`.
  if (/^(us|ccpa)$/i.test(String(record.jurisdictionType)))
    return granting(true, adPurposes.every(isOptedIn));
  if (consent.isGDPR !== true) return granting(true, true);
  return granting(isOptedIn('thirdPartyAnalytics'), false);
}
