import { type ConsentState, resolveConsent } from './consent';

const allAdPurposes = {
  firstPartyAds: 'optedIn',
  sellPersonalInformation: 'optedIn',
  crossDeviceMapping: 'optedIn',
  accountMatching: 'optedIn',
  kivoAsThirdParty: 'optedIn',
};
const everything = { analytics: 'granted', adData: 'granted' };
const analyticsOnly = { analytics: 'granted', adData: 'denied' };
const nothing = { analytics: 'denied', adData: 'denied' };

it.each<[string, ConsentState | null, typeof nothing]>([
  ['no consent', null, nothing],
  ['no record', { record: null, isGDPR: false }, nothing],
  [
    'United States, all purposes agreed',
    { record: { jurisdictionType: 'ccpa', ...allAdPurposes }, isGDPR: false },
    everything,
  ],
  [
    'United States, one purpose missing',
    { record: { jurisdictionType: 'US', ...allAdPurposes, accountMatching: undefined }, isGDPR: false },
    analyticsOnly,
  ],
  [
    'United States, even with isGDPR set',
    { record: { jurisdictionType: 'US', ...allAdPurposes }, isGDPR: true },
    everything,
  ],
  ['another jurisdiction outside GDPR', { record: { jurisdictionType: 'BR' }, isGDPR: false }, everything],
  [
    'GDPR, opted in',
    { record: { jurisdictionType: 'GDPR', thirdPartyAnalytics: 'optedIn' }, isGDPR: true },
    analyticsOnly,
  ],
  [
    'GDPR, "optedIn" in another letter case',
    { record: { thirdPartyAnalytics: 'OptedIn' }, isGDPR: true },
    nothing,
  ],
])('%s', (_, consent, { analytics, adData }) => {
  expect(resolveConsent(consent)).toEqual({
    firebaseConsent: {
      analyticsStorage: analytics,
      adStorage: 'denied',
      adUserData: adData,
      adPersonalization: adData,
    },
    setIdentifiers: analytics === 'granted',
  });
});
