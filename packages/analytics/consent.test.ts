import { type ConsentAnswer, resolveConsent } from './consent';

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

it.each<[string, ConsentAnswer | null, typeof nothing]>([
  ['no answer', null, nothing],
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
    'United States, although the region says otherwise',
    { record: { jurisdictionType: 'US', ...allAdPurposes }, isGDPR: true },
    everything,
  ],
  [
    'another region without the strict law',
    { record: { jurisdictionType: 'BR' }, isGDPR: false },
    everything,
  ],
  [
    'strict law, agreed',
    { record: { jurisdictionType: 'GDPR', thirdPartyAnalytics: 'optedIn' }, isGDPR: true },
    analyticsOnly,
  ],
  [
    'strict law, anything but the exact word',
    { record: { thirdPartyAnalytics: 'OptedIn' }, isGDPR: true },
    nothing,
  ],
])('%s', (_, answer, { analytics, adData }) => {
  expect(resolveConsent(answer)).toEqual({
    firebaseConsent: {
      analyticsStorage: analytics,
      adStorage: 'denied',
      adUserData: adData,
      adPersonalization: adData,
    },
    setIdentifiers: analytics === 'granted',
  });
});
