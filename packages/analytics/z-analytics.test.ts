/*
 * Tests the consent handling and event delivery of ZAnalytics against a simulated phone.
 * startLibrary imports a fresh library, createSource supplies a consent that the test can change,
 * and lastWrites reads what Firebase was last told. phoneSetup.faults delays or fails single
 * native calls, and fake timers decide when delays end, so the order of reads, changes and writes
 * is under the test's control.
 */
import { nativeCalls } from '@packages/platform/testing';
import type { ConsentState, ConsentIdentity, ConsentSource } from './consent';
import type { ZALogEntry } from './diagnostics';

const identity: ConsentIdentity = { sid: 'user-1', bid: 'browser-1' };
const agreed: ConsentState = { record: { thirdPartyAnalytics: 'optedIn' }, isGDPR: true };
const refused: ConsentState = { record: { thirdPartyAnalytics: 'optedOut' }, isGDPR: true };

/** The library holds module state, so each test imports a fresh copy. */
async function startLibrary() {
  // The registry must be cleared before the import, or the import would return the copy of the
  // previous test.
  vi.resetModules();
  const library = await import('./index');
  const entries: ZALogEntry[] = [];
  library.ZALog.addHandler((entry) => entries.push(entry));
  return { ...library, entries };
}

/** A consent source whose value the test changes with `decide`. */
function createSource(consent: ConsentState | null) {
  const listeners = new Set<() => void>();
  const source: ConsentSource = {
    getConsent: vi.fn(async () => consent),
    getIdentity: async () => identity,
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const decide = (changed: ConsentState) => {
    // The new value is stored before the listeners run, because they get no value and the library
    // reads it again through getConsent.
    consent = changed;
    for (const listener of listeners) listener();
  };
  return { source, decide };
}

/** The last consent, user id and default parameters written to Firebase. */
function lastWrites() {
  // The last call of each kind is taken on its own, so after a partly failed write the three may
  // stem from different rounds.
  return ['setConsent', 'setUserId', 'setDefaultEventParameters'].map((call) => nativeCalls(call).at(-1));
}

/**
 * Denial also overwrites the user id and zBID with null, so identifiers from an earlier grant do
 * not remain.
 */
const everythingDenied = [
  { analytics_storage: false, ad_storage: false, ad_user_data: false, ad_personalization: false },
  { id: null },
  { zBID: null },
];
/**
 * An opt-in to thirdPartyAnalytics grants analytics storage alone; the three advertising entries
 * stay false.
 */
const analyticsGranted = [
  { analytics_storage: true, ad_storage: false, ad_user_data: false, ad_personalization: false },
  { id: 'user-1' },
  { zBID: 'browser-1' },
];

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  globalThis.phoneSetup = {};
});
afterEach(() => {
  vi.useRealTimers();
});

it('applies consent and identifiers once, however often initialize is called', async () => {
  const { ZAnalytics } = await startLibrary();
  const other = createSource(refused);
  const first = ZAnalytics.initialize({ consentSource: createSource(agreed).source });
  // The second call gets the same promise while the first is still running, and its own source is
  // never read.
  expect(ZAnalytics.initialize({ consentSource: other.source })).toBe(first);
  await first;
  expect(lastWrites()).toEqual(analyticsGranted);
  expect(other.source.getConsent).not.toHaveBeenCalled();
});

it.each<[string, Partial<ConsentSource>]>([
  ['there is no consent record', { getConsent: async () => null }],
  ['the identity cannot be read', { getIdentity: () => Promise.reject(new Error('no identity')) }],
])('everything is denied when %s', async (_, overrides) => {
  const { ZAnalytics, entries } = await startLibrary();
  // The override replaces one method of an otherwise agreeing source, so an unreadable identity
  // alone is enough to deny everything.
  await ZAnalytics.initialize({ consentSource: { ...createSource(agreed).source, ...overrides } });
  expect(lastWrites()).toEqual(everythingDenied);
  expect(entries.at(-1)?.message).toMatch(/applying all-denied/);
});

it('a consent withdrawn in the middle of quick changes stays withdrawn', async () => {
  // Earlier changes get slower writes, so without serialisation the first one would finish last.
  const { ZAnalytics } = await startLibrary();
  const { source, decide } = createSource(agreed);
  // With setConsent taking 300 ms, the two changes at 100 ms arrive during the first round of
  // writes, and the last one arrives at 350 ms, after that first setConsent has finished.
  phoneSetup!.faults = { 'analytics.setConsent': { delayMs: 300 } };
  const initialized = ZAnalytics.initialize({ consentSource: source });
  await vi.advanceTimersByTimeAsync(100);
  decide(refused);
  decide(agreed);
  await vi.advanceTimersByTimeAsync(250);
  phoneSetup!.faults = { 'analytics.setUserId': { delayMs: 50 } };
  decide(refused);
  await vi.runAllTimersAsync();
  await initialized;
  expect(lastWrites()).toEqual(everythingDenied);
  // The initial read, one for the two changes during it, and one for the last change.
  expect(source.getConsent).toHaveBeenCalledTimes(3);
});

it('a read that never settles fails closed after ten seconds and does not block later changes', async () => {
  const { ZAnalytics } = await startLibrary();
  const { source, decide } = createSource(agreed);
  await ZAnalytics.initialize({ consentSource: source });
  // Only the next read hangs; later reads return the current consent again.
  vi.mocked(source.getConsent).mockReturnValueOnce(new Promise(() => {}));
  decide(refused);
  // The earlier grant stands until 9,999 ms and the denial is written at 10,000 ms.
  await vi.advanceTimersByTimeAsync(9_999);
  expect(lastWrites()).toEqual(analyticsGranted);
  await vi.advanceTimersByTimeAsync(1);
  expect(lastWrites()).toEqual(everythingDenied);
  decide(agreed);
  await vi.runAllTimersAsync();
  expect(lastWrites()).toEqual(analyticsGranted);
});

it('without a source it follows the native consent module', async () => {
  const { ZAnalytics } = await startLibrary();
  globalThis.phoneSetup = { consent: agreed, identity };
  await ZAnalytics.initialize();
  expect(lastWrites()).toEqual(analyticsGranted);
  phone!.change({ consent: refused });
  await vi.runAllTimersAsync();
  expect(lastWrites()).toEqual(everythingDenied);
});

it('applies an opt-out even after the initial write failed', async () => {
  const { ZAnalytics } = await startLibrary();
  const { source, decide } = createSource(agreed);
  phoneSetup!.faults = { 'analytics.setUserId': { error: 'service not ready' } };
  // initialize rejects, yet the change below is still applied, so the subscription must not depend
  // on the first write succeeding.
  await expect(ZAnalytics.initialize({ consentSource: source })).rejects.toThrow('service not ready');
  phoneSetup!.faults = {};
  decide(refused);
  await vi.runAllTimersAsync();
  expect(lastWrites()).toEqual(everythingDenied);
});

it('reports a failed write, and still applies the next change', async () => {
  const { ZAnalytics, entries } = await startLibrary();
  const { source, decide } = createSource(agreed);
  await ZAnalytics.initialize({ consentSource: source });
  phoneSetup!.faults = { 'analytics.setConsent': { error: 'service gone' } };
  decide(refused);
  await vi.runAllTimersAsync();
  // After initialisation no caller waits for the write, so the failure comes out as an error
  // entry.
  expect(entries.at(-1)).toMatchObject({
    level: 'error',
    message: 'Re-applying consent on change failed: Error: service gone',
  });
  phoneSetup!.faults = {};
  decide(refused);
  await vi.runAllTimersAsync();
  expect(lastWrites()).toEqual(everythingDenied);
});

it('events go to the latest logger; without one, or without a name, they are dropped', async () => {
  const { ZAnalytics, ZAGenericEvent, entries } = await startLibrary();
  const log = (eventName: string) => ZAnalytics.logEvent(new ZAGenericEvent({ eventName }));
  const [first, second] = [{ logEvent: vi.fn() }, { logEvent: vi.fn() }];

  log('too_early');
  const removeFirst = ZAnalytics.setLogger(first);
  const removeSecond = ZAnalytics.setLogger(second);
  // Removing a logger that has been replaced must leave the current one in place.
  removeFirst();
  log('delivered');
  log('   ');
  // An error from the logger is reported as a diagnostic and does not reach the caller of
  // logEvent.
  second.logEvent.mockImplementation(() => {
    throw new Error('full');
  });
  log('refused');
  removeSecond();
  log('too_late');

  expect(first.logEvent).not.toHaveBeenCalled();
  expect(second.logEvent.mock.calls).toEqual([
    [{ eventName: 'delivered', params: {} }],
    [{ eventName: 'refused', params: {} }],
  ]);
  // Five events give four entries: only 'delivered' leaves none.
  expect(entries.map(({ message }) => message)).toEqual([
    expect.stringContaining('before setLogger()'),
    expect.stringContaining("empty name (typeId 'generic')"),
    'logEvent delivery failed: Error: full',
    expect.stringContaining('before setLogger()'),
  ]);
});
