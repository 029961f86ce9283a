/*
 * Runs the public notification functions against a simulated phone and document store. Each test
 * sets up the permission, the token or faults in native calls, then checks three results: the
 * topics the phone is subscribed to, the subscriber count in the registry, and the errors or log
 * records. Time is faked, so timeouts pass at once and dates can be compared exactly. The registry
 * keeps its documents between tests, while the logger, the clock and the phone's setup start
 * afresh before each one.
 */
import type { PhoneSetup } from '@packages/platform/browser-phone';
import { mergeDocument, readDocument } from '@packages/platform/documents';
import { subscribedTopics, nativeCalls } from '@packages/platform/testing';
import {
  deregisterFromOstrand,
  FcmSubscribeFailedError,
  FcmUnsubscribeFailedError,
  LegacyDeregisterFailedError,
  NotImplementedError,
  type NotificationsLogRecord,
  PermissionDeniedError,
  reaffirmSubscriptions,
  type Receipt,
  setNotificationsLogger,
  subscribeToDailyForecast,
  subscribeToPrecipAlert,
  subscribeToSevereAlert,
  SubscriptionError,
  unsubscribeFromDailyForecast,
  unsubscribeFromSevereAlert,
} from '.';

/**
 * 7:15 in Tokyo, nine hours ahead of UTC, is 22:15 UTC on the day before.
 */
const request = {
  woeid: 12,
  lang: 'en-US',
  unit: 'METRIC',
  localHour: 7,
  localMinute: 15,
  timezone: 'Asia/Tokyo',
} as const;

/** The registry outlives a test, so each test takes a geohash of its own. */
const severeAt = (geohash: string) => ({ geohash, lang: 'en', severity: 'red' });
/**
 * The topic name has to match the one rebuilt from the dimensions, or the receipt is refused as
 * stale.
 */
const receiptAt = (geohash: string): Receipt => ({
  type: 'severe',
  topicName: `severe-${geohash}-en-red`,
  dimensions: severeAt(geohash),
  subscribedAt: '',
});
/**
 * The document's id is the topic name without its type, which is part of the collection's name
 * instead.
 */
const pathOf = (geohash: string) => ({
  database: 'brackwell',
  collection: 'active_topics_severe',
  id: `${geohash}-en-red`,
});
const setUp = (setup: PhoneSetup) => globalThis.phone!.change(setup);
/**
 * Attaches its handler at once, so a promise that rejects while the timers advance does not count
 * as unhandled. An operation that succeeds returns its result, which then fails the checks for an
 * error.
 */
const failureOf = (operation: Promise<unknown>) => operation.catch((error: unknown) => error);

let records: NotificationsLogRecord[];

beforeEach(() => {
  // The expected `subscribedAt` and `ttl` follow from this moment.
  vi.useFakeTimers({ now: new Date('2026-03-01T07:15:00Z') });
  localStorage.clear();
  // Provisional permission is enough to subscribe, whereas the ephemeral one is refused below.
  globalThis.phoneSetup = { push: { authorization: 'provisional' } };
  // Empties the existing array instead of replacing it, so whoever holds a reference to it goes on
  // writing to the same log.
  globalThis.phone!.log.length = 0;
  records = [];
  setNotificationsLogger({ log: (record) => records.push(record) });
});
afterEach(() => vi.useRealTimers());

it('subscribes, counts the subscriber, and undoes both even without the permission', async () => {
  // The unit is in lower case, the time is the local one without a colon, and the slash of the
  // time zone becomes an underscore.
  const id = '12-en-US-metric-0715-Asia_Tokyo';
  const path = { database: 'brackwell', collection: 'active_topics_daily', id };
  const dimensions = {
    woeid: 12,
    lang: 'en-US',
    unit: 'METRIC',
    utc_hour: 22,
    utc_minute: 15,
    tz: 'Asia/Tokyo',
    target_local_hour: 7,
    target_local_minute: 15,
  };
  // `new Date()` equals the time of the subscription because the clock stands still. The document
  // expires 60 days later.
  const document = { ...dimensions, last_subscribed_at: new Date(), ttl: new Date('2026-04-30T07:15:00Z') };

  const receipt = await subscribeToDailyForecast(request);
  const subscribedAt = '2026-03-01T07:15:00.000Z';
  expect(receipt).toEqual({ type: 'daily', topicName: `daily-${id}`, dimensions, subscribedAt });
  expect(subscribedTopics()).toEqual([receipt.topicName]);
  expect(await readDocument(path)).toEqual({ ...document, subscriber_count: 1 });

  setUp({ push: { authorization: 'denied' } });
  await unsubscribeFromDailyForecast(receipt);
  expect(subscribedTopics()).toEqual([]);
  // The document stays with a count of 0, and its dates are unchanged.
  expect(await readDocument(path)).toEqual({ ...document, subscriber_count: 0 });
});

it.each<[PhoneSetup['push'], object]>([
  [{ isRegistered: false }, { name: 'FcmNotInitializedError', code: 'fcm_not_initialized' }],
  [{ authorization: 'ephemeral' }, { name: 'PermissionDeniedError', code: 'permission_denied' }],
  [{ authorization: 'authorized' }, { message: 'localMinute must be one of {0, 15, 30, 45}, got 20' }],
])('checks readiness before the request: %j', async (push, error) => {
  setUp({ push });
  // The minute 20 is invalid in every case, but is reported only once the phone is registered and
  // has permission.
  expect(await failureOf(subscribeToDailyForecast({ ...request, localMinute: 20 }))).toMatchObject(error);
});

it('gives up on a topic request after ten seconds, but counts the subscriber: FCM finishes it later', async () => {
  setUp({ faults: { 'push.subscribeToTopic': { delayMs: 11_000 } } });
  const failure = failureOf(subscribeToSevereAlert(severeAt('bbbbb')));
  // Reaches the time limit, but not yet the end of the request, which takes 11 seconds.
  await vi.advanceTimersByTimeAsync(10_000);

  expect(await failure).toBeInstanceOf(FcmSubscribeFailedError);
  expect(await failure).toBeInstanceOf(SubscriptionError);
  expect(await failure).toMatchObject({
    message:
      'FCM subscribeToTopic failed for topic severe-bbbbb-en-red: FcmTopicTimeoutError: FCM topic operation timed out after 10000ms: severe-bbbbb-en-red',
    cause: { timeoutMs: 10_000 },
  });
  // Completes the 11 seconds, so the request that was given up takes effect after all.
  await vi.advanceTimersByTimeAsync(1000);
  expect(subscribedTopics()).toEqual(['severe-bbbbb-en-red']);
  expect(await readDocument(pathOf('bbbbb'))).toMatchObject({ subscriber_count: 1 });

  setUp({ faults: { 'push.unsubscribeFromTopic': { delayMs: 11_000 } } });
  const secondFailure = failureOf(unsubscribeFromSevereAlert(receiptAt('bbbbb')));
  await vi.advanceTimersByTimeAsync(11_000);
  expect(await secondFailure).toBeInstanceOf(FcmUnsubscribeFailedError);
  // A failed unsubscription leaves the count alone, as the device may still be subscribed.
  expect(await readDocument(pathOf('bbbbb'))).toMatchObject({ subscriber_count: 1 });
});

it('logs a registry that hangs or fails, and succeeds anyway', async () => {
  setUp({ faults: { 'documents.mergeDocument': { hangs: true } } });
  const subscribing = subscribeToSevereAlert(severeAt('ccccc'));
  await vi.advanceTimersByTimeAsync(10_000);
  const receipt = await subscribing;
  // The hanging write never created the document, so this decrement fails with not-found.
  await unsubscribeFromSevereAlert(receipt);

  const { topicName } = receipt;
  expect(records.map(({ code, metadata }) => [code, metadata])).toEqual([
    ['registry_write_failed', { operation: 'subscribe', topicName }],
    ['registry_write_failed', { operation: 'unsubscribe', topicName, firestoreCode: 'firestore/not-found' }],
  ]);
});

it('falls back to the console when the logger throws', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  setNotificationsLogger({ log: () => JSON.parse('') });
  // No document exists for this geohash, so the decrement fails and there is something to log.
  await unsubscribeFromSevereAlert(receiptAt('ddddd'));

  expect(warn).toHaveBeenCalledWith(
    expect.stringContaining('decrement failed'),
    expect.any(SubscriptionError),
  );
});

// A positive count stays as it is. The other results fit an increment of one: 0 becomes 1, -1
// becomes 0, and text gives way to 1, as Firestore's increment treats a field that is not a
// number.
it.each([
  ['eeee1', 3, 3],
  ['eeee2', 0, 1],
  ['eeee3', -1, 0],
  ['eeee4', 'many', 1],
])('reaffirming %s turns a count of %s into %s', async (geohash, before, after) => {
  await mergeDocument(pathOf(geohash), { subscriber_count: before });
  await reaffirmSubscriptions([receiptAt(geohash)]);

  // The comparison is exact: reaffirming an existing document adds the two dates but no
  // dimensions.
  expect(await readDocument(pathOf(geohash))).toEqual({
    subscriber_count: after,
    last_subscribed_at: new Date(),
    ttl: expect.any(Date),
  });
});

it('keeps the count of a device that creates the document during a reaffirmation', async () => {
  setUp({ faults: { 'documents.mergeDocument': { delayMs: 100 } } });
  const reaffirming = reaffirmSubscriptions([receiptAt('fffff')]);
  await vi.advanceTimersByTimeAsync(50);
  // Lets the other device's write through at once, while the one already under way keeps its
  // delay.
  setUp({ faults: {} });
  await mergeDocument(pathOf('fffff'), { subscriber_count: 1 });
  await vi.advanceTimersByTimeAsync(50);
  await reaffirming;

  // The late write has to add to the count of 1 it finds. Setting it to 1 would lose the other
  // device. As the document was missing at the start, the dimensions are written too.
  expect(await readDocument(pathOf('fffff'))).toMatchObject({ subscriber_count: 2, ...severeAt('fffff') });
});

it('refuses stale, malformed, mistyped and precipitation receipts', async () => {
  const good = receiptAt('ggggg');
  const stale = { ...good, topicName: 'severe-old' };
  // Severe dimensions under the daily type, so the topic name cannot be built from them.
  const malformed = { ...good, type: 'daily' } as const;
  const precip = { ...good, type: 'precip' } as const;

  // The good receipt stands between bad ones to show that a failure does not stop the rest.
  const { succeeded, failed } = await reaffirmSubscriptions([stale, malformed, good, precip]);
  expect(succeeded).toEqual([good]);
  expect(failed.map(({ receipt, error }) => [receipt, String(error)])).toEqual([
    [stale, 'Error: stale receipt: topicName severe-old !== expected severe-ggggg-en-red'],
    [malformed, expect.stringMatching(/^Error: malformed receipt: .*RangeError/)],
    [precip, expect.stringMatching(/^NotImplementedError: precip subscriptions are not yet/)],
  ]);

  // A single operation rejects, where a reaffirmation collects its failures.
  await expect(unsubscribeFromSevereAlert(stale)).rejects.toThrow('stale receipt');
  await expect(unsubscribeFromSevereAlert(malformed)).rejects.toThrow("received a 'daily' receipt");
  await expect(subscribeToPrecipAlert(severeAt('ggggg'))).rejects.toThrow(NotImplementedError);
  expect(subscribedTopics()).toEqual([good.topicName]);
});

it('checks readiness once for a whole reaffirmation', async () => {
  setUp({ push: { authorization: 'denied' } });
  const { failed } = await reaffirmSubscriptions([receiptAt('hhhh1'), receiptAt('hhhh2')]);

  expect(failed[0]!.error).toBeInstanceOf(PermissionDeniedError);
  // The same error object for both receipts shows that the check ran once.
  expect(failed[1]!.error).toBe(failed[0]!.error);
  expect(subscribedTopics()).toEqual([]);
});

it('sends the token to the legacy backend', async () => {
  await deregisterFromOstrand();
  // This phone has no APNs token, so the FCM token is sent and the platform is android.
  expect(nativeCalls('callFunction')).toEqual([
    { name: 'deregisterFromOstrand', payload: { token: 'browser', platform: 'android' } },
  ]);
});

it.each<[PhoneSetup, string]>([
  [{ push: { token: '' } }, 'Native push token is null or empty'],
  [{ faults: { 'push.getToken': { error: 'offline' } } }, 'Failed to read native push token: Error: offline'],
  [
    { faults: { 'functions.callFunction': { error: '500' } } },
    'deregisterFromOstrand callable failed: Error: 500',
  ],
])('reports a failed deregistration: %j', async (setup, message) => {
  setUp(setup);
  const failure = await failureOf(deregisterFromOstrand());
  expect(failure).toBeInstanceOf(LegacyDeregisterFailedError);
  // The message names the step that failed, followed by its cause if there is one.
  expect(failure).toMatchObject({ message });
});
