import { config } from '@/core/config';
import { stubStore } from '@/core/storage/testing';
import { respondFrom, createTestClient } from '@/graphql/testing';
import { subscribedTopics, nativeCalls } from '@packages/platform/testing';
import type { LocationKey } from '../notification-preferences-record';
import { installNotificationsLoggerBridge } from '../notifications-log';
import { createPassRequester } from './pass-requester';
import { enqueueReconcileOnce } from './reconcile-pass';
import type { ReconcilerInputs } from './reconciler-inputs';
import { loadStoredReceipts, loadStoredSevereReceipts, saveStoredReceipts } from './stored-receipts';

const DAILY_KEY = config.notificationReceiptsStorageKey;
const geohashes: Record<number, string> = { 12: 'dr5ru', 34: 'NOT-A-GEOHASH' };
/** The device's position resolves to place 12. */
const weatherService = respondFrom({
  zarvoWeatherData: ({ input: { woeid = 12 } }: { input: { woeid?: number } }) => ({
    location: { woeid, geohash: geohashes[woeid] },
  }),
});

let store: ReturnType<typeof stubStore>;
let service: ReturnType<typeof createTestClient>;

const daily = (locations: LocationKey[], time = '07:15') => ({ daily: { enabled: true, time, locations } });
const severe = (locations: LocationKey[]): Partial<ReconcilerInputs> => ({
  severe: { enabled: true, severities: ['extreme', 'extreme', 'moderate'], locations },
});
const dailyTopic = (woeid: number, time = '0715') => `daily-${woeid}-en-US-metric-${time}-Europe_London`;

const inputsWith = (changes: Partial<ReconcilerInputs>): ReconcilerInputs => ({
  client: service.client,
  daily: { enabled: false, time: '08:00', locations: [12] },
  severe: { enabled: false, severities: ['extreme'], locations: [12] },
  severeFeatureEnabled: true,
  severeFlagResolved: true,
  prefsHydrated: true,
  locationsHydrated: true,
  unitsHydrated: true,
  currentCoords: { latitude: 40.7, longitude: -74 },
  permissionStatus: 'granted',
  lang: 'en-US',
  unit: 'METRIC',
  deviceTimeZone: 'Europe/London',
  ...changes,
});

/** Runs a pass with an empty call log. */
function pass(changes: Partial<ReconcilerInputs> = {}) {
  globalThis.phone!.log.length = 0;
  return enqueueReconcileOnce(inputsWith(changes));
}
const failCalls = (...calls: string[]) =>
  globalThis.phone!.change({
    faults: Object.fromEntries(calls.map((call) => [call, { error: 'offline' }])),
  });
const reportedCodes = () => nativeCalls('logHandledError').map(({ attributes }) => attributes.code);
const receiptWrites = () => store.writes().filter((text) => text.includes('"receipts"'));
const storedKeys = async () => (await loadStoredReceipts()).map(({ keys }) => keys);

beforeEach(() => {
  store = stubStore();
  service = createTestClient(weatherService);
  globalThis.phoneSetup = { push: { authorization: 'authorized' } };
});
afterEach(() => vi.useRealTimers());

// Must run first: the simulated sign-in persists across tests.
it('calls no service while notifications are off, and goes on without a user or the registry', async () => {
  await pass();
  expect(service.requests).toEqual([]);
  expect(globalThis.phone!.log.map(({ detail }) => detail)).toEqual([
    { text: 'notifications reconcile: status=granted daily=false/1 severe=false/1 platform=android' },
  ]);

  installNotificationsLoggerBridge();
  failCalls('sign-in.signInAnonymously', 'documents.mergeDocument');
  await pass(daily([12]));
  expect(reportedCodes()).toEqual(['anon_auth_failed', 'registry_write_failed']);
  expect(await storedKeys()).toEqual([[12]]);
});

it('shares one subscription between keys for the same place, and skips an invalid geohash', async () => {
  await pass({ ...daily(['current', 12, 34]), ...severe([34, 12]) });

  expect(subscribedTopics()).toEqual([
    dailyTopic(12),
    dailyTopic(34),
    'severe-dr5ru-en-US-red',
    'severe-dr5ru-en-US-yellow',
  ]);
  expect(JSON.parse(store.texts.get(DAILY_KEY)!)).toMatchObject({
    version: 2,
    receipts: [
      { identity: '12|en-US|METRIC|0715|Europe/London', keys: ['current', 12] },
      { identity: '34|en-US|METRIC|0715|Europe/London', keys: [34] },
    ],
  });
  expect((await loadStoredSevereReceipts()).map(({ identity }) => identity)).toEqual([
    'dr5ru|en-US|red',
    'dr5ru|en-US|yellow',
  ]);
});

it('only reaffirms when nothing has changed, and stores keys that have', async () => {
  await pass(daily(['current', 12]));
  await pass(daily([12, 'current']));
  expect(nativeCalls('subscribeToTopic')).toEqual([{ topic: dailyTopic(12) }]);
  expect(service.requests).toHaveLength(2);
  expect(receiptWrites()).toHaveLength(1);

  await pass(daily([12]));
  expect(await storedKeys()).toEqual([[12]]);
});

it.each<Partial<ReconcilerInputs>>([
  { permissionStatus: 'undetermined' },
  { prefsHydrated: false },
  { locationsHydrated: false },
  { unitsHydrated: false },
  { severeFlagResolved: false, severeFeatureEnabled: false },
  { ...severe(['current']), currentCoords: null },
])('leaves the topics alone while something is unknown: %j', async (unknown) => {
  await pass(severe(['current']));
  await pass(unknown);

  expect([...nativeCalls('subscribeToTopic'), ...nativeCalls('unsubscribeFromTopic')]).toEqual([]);
  expect(await loadStoredSevereReceipts()).toHaveLength(2);
});

it('keeps the old topic and warns when the weather service cannot resolve its place', async () => {
  await pass(daily([12]));
  service = createTestClient(() => new Response('', { status: 500 }));
  await pass(daily([12], '09:00'));

  expect(subscribedTopics()).toEqual([dailyTopic(12)]);
  expect(nativeCalls('logMessage')).toContainEqual({
    text: 'notifications: daily reconcile resolved 0/1 wanted locations',
    severity: 'warning',
    attributes: { type: 'daily', wanted: '1', feature: 'notifications', code: 'location_resolution_empty' },
  });
});

it('reports each failed topic request and retries it in the next pass', async () => {
  await pass(daily([12, 34]));
  failCalls('push.subscribeToTopic', 'push.unsubscribeFromTopic');
  await pass(daily([34, 56]));
  expect(reportedCodes()).toEqual(['unsubscribe_failed', 'subscribe_failed', 'reaffirm_failed']);
  expect(await storedKeys()).toEqual([[12], [34]]);

  failCalls();
  await pass(daily([34, 56]));
  expect(subscribedTopics()).toEqual([dailyTopic(34), dailyTopic(56)]);
});

it('stops reaffirming at once when a newer pass waits', async () => {
  await pass(daily([12, 34]));
  vi.useFakeTimers();
  globalThis.phone!.change({ faults: { 'push.subscribeToTopic': { delayMs: 5000 } } });
  void pass(daily([12, 34]));
  await vi.waitFor(() => expect(nativeCalls('subscribeToTopic')).toHaveLength(1));
  const switchingOff = enqueueReconcileOnce(inputsWith({}));
  await vi.waitFor(() => expect(nativeCalls('unsubscribeFromTopic')).toHaveLength(2));

  await vi.advanceTimersByTimeAsync(5000);
  await switchingOff;
  expect(nativeCalls('subscribeToTopic')).toHaveLength(1);
  expect(subscribedTopics()).toEqual([]);
});

it('stores a receipt before its request goes out: Android may end the process before the answer', async () => {
  globalThis.phone!.change({ faults: { 'push.subscribeToTopic': { delayMs: 20 } } });
  const passing = pass(daily([12]));
  await vi.waitFor(() => expect(nativeCalls('subscribeToTopic')).toHaveLength(1));
  expect(await storedKeys()).toEqual([[12]]);
  await passing;
});

it.each([
  ['replaces', [], [dailyTopic(12)]],
  ['forgets', ['push.subscribeToTopic'], []],
])('%s a stale receipt', async (_, failingCalls, topicNames) => {
  await pass(daily([12]));
  const [entry] = await loadStoredReceipts();
  await saveStoredReceipts([{ ...entry!, receipt: { ...entry!.receipt, topicName: 'daily-old' } }]);
  failCalls(...failingCalls);
  await pass(daily([12]));

  expect((await loadStoredReceipts()).map(({ receipt }) => receipt.topicName)).toEqual(topicNames);
});

it.each([
  ['"version":2', '"version":1'],
  ['"type":"daily"', '"type":"severe"'],
  ['"keys":[12]', '"keys":["12"]'],
  ['"dimensions":{', '"dimensions":null,"other":{'],
  ['"receipts":[', '"receipts":[null,'],
])('reads the store as empty when %s has become %s', async (valid, invalid) => {
  await pass(daily([12]));
  store.texts.set(DAILY_KEY, store.texts.get(DAILY_KEY)!.replace(valid, invalid));

  expect(await loadStoredReceipts()).toEqual([]);
});

it('coalesces requests during a pass into one more with the latest inputs, even when that pass fails', async () => {
  globalThis.phone!.log.length = 0;
  const requestPass = createPassRequester();
  store.failReads();
  requestPass(inputsWith(daily([12], '01:00')));
  await Promise.resolve();
  for (const time of ['02:00', '03:00']) requestPass(inputsWith(daily([12], time)));

  await vi.waitFor(() => expect(receiptWrites()).toHaveLength(1));
  expect(nativeCalls('subscribeToTopic')).toEqual([{ topic: dailyTopic(12, '0300') }]);
  expect(reportedCodes()).toEqual(['reconcile_failed']);
});
