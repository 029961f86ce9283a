import type { Consent } from '@packages/platform/privacy';
import { nativeCalls } from '@packages/platform/testing';
import { ZarvoComScoreConsent } from './audience-consent';

const privacy = vi.hoisted(() => ({
  getConsent: vi.fn(),
  getIdentity: vi.fn(),
  listeners: new Set<() => void>(),
}));
vi.mock('@packages/platform/privacy', () => ({
  ...privacy,
  addConsentChangeListener(listener: () => void) {
    privacy.listeners.add(listener);
    return () => privacy.listeners.delete(listener);
  },
}));

const granted = { record: { sellPersonalInformation: 'optedIn' }, isGDPR: false };
const withdrawn = { record: { sellPersonalInformation: 'optedOut' }, isGDPR: false };

/** From now on a read returns this consent, after the given time. */
async function changeConsent(consent: Consent | null, readMs = 0) {
  privacy.getConsent.mockImplementation(() => new Promise((resolve) => setTimeout(resolve, readMs, consent)));
  for (const listener of privacy.listeners) listener();
  await vi.advanceTimersByTimeAsync(1);
}

const measured = () =>
  phone!.log
    .filter(({ service }) => service === 'audience')
    .map(({ call, detail }: any) => [call, detail.consent, detail.browserId]);

let stop: () => void;
beforeEach(async () => {
  vi.resetModules();
  const { startComScore } = await import('./audience-measurement');
  vi.useFakeTimers();
  privacy.getConsent.mockResolvedValue(null);
  privacy.getIdentity.mockResolvedValue({ sid: null, bid: 'first' });
  stop = startComScore();
  await vi.runAllTimersAsync();
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

it('starts with the first consent that is known, keeps its browser id, and ignores a read that ends after the stop', async () => {
  await changeConsent({ isGDPR: true });
  privacy.getIdentity.mockResolvedValue({ sid: null, bid: 'second' });
  await changeConsent(granted);
  await changeConsent(withdrawn, 500);
  stop();
  await vi.runAllTimersAsync();

  expect(measured()).toEqual([
    ['enableMeasurement', false, 'first'],
    ['updateMeasurementConsent', true, 'first'],
  ]);
});

it('keeps a withdrawal that overtakes a slow read', async () => {
  await changeConsent(granted, 3000);
  await changeConsent(granted, 2000);
  await changeConsent(withdrawn);
  await vi.runAllTimersAsync();
  expect(measured().map(([, consent]) => consent)).toEqual([true, false]);
});

it('gives up on a read after ten seconds, so that a later withdrawal counts', async () => {
  await changeConsent(granted, 60_000);
  await changeConsent(withdrawn);
  await vi.advanceTimersByTimeAsync(10_010);
  expect(nativeCalls('logHandledError')).toMatchObject([{ attributes: { feature: 'comscore' } }]);
  await vi.runAllTimersAsync();
  expect(measured()).toEqual([['enableMeasurement', false, 'first']]);
});

const vendors = `${'0'.repeat(76)}1`;
const full = {
  sellPersonalInformation: 'OPTEDIN',
  iabParsedPurposeConsents: '10001',
  iabParsedVendorConsents: vendors,
};

it.each([
  ['a full record', {}, true, true],
  ['a record without the sale-of-data field', { sellPersonalInformation: undefined }, false, false],
  ['purpose 1 refused', { iabParsedPurposeConsents: '01111' }, false, true],
  ['purpose 5 refused', { iabParsedPurposeConsents: '11110' }, false, true],
  ['a short vendor list', { iabParsedVendorConsents: '1'.repeat(76) }, false, true],
])('decides consent for %s', (_, fields, underGdpr, elsewhere) => {
  const judge = (isGDPR: boolean) => ZarvoComScoreConsent.hasConsent({ ...full, ...fields }, isGDPR);
  expect([judge(true), judge(false)]).toEqual([underGdpr, elsewhere]);
});
