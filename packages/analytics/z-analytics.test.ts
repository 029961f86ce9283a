import { told } from '@platform/testing';
import type { ConsentAnswer, ConsentIdentity, ConsentSource } from './consent';
import type { ZALogEntry } from './diagnostics';

const identity: ConsentIdentity = { sid: 'user-1', bid: 'browser-1' };
const agreed: ConsentAnswer = { record: { thirdPartyAnalytics: 'optedIn' }, isGDPR: true };
const refused: ConsentAnswer = { record: { thirdPartyAnalytics: 'optedOut' }, isGDPR: true };

/** The library keeps its state for the life of the process, so each test gets a process of its own. */
async function startLibrary() {
  vi.resetModules();
  const library = await import('./index');
  const entries: ZALogEntry[] = [];
  library.ZALog.addHandler((entry) => entries.push(entry));
  return { ...library, entries };
}

/** A user who can change their mind. */
function createUser(answer: ConsentAnswer | null) {
  const listeners = new Set<() => void>();
  const source: ConsentSource = {
    getConsent: vi.fn(async () => answer),
    getIdentity: async () => identity,
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const decide = (changed: ConsentAnswer) => {
    answer = changed;
    for (const listener of listeners) listener();
  };
  return { source, decide };
}

/** What the analytics service holds after everything it has been told. */
function heldByService() {
  return ['setConsent', 'setUserId', 'setDefaultEventParameters'].map((call) => told(call).at(-1));
}

const everythingDenied = [
  { analytics_storage: false, ad_storage: false, ad_user_data: false, ad_personalization: false },
  { id: null },
  { zBID: null },
];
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

it('consent and identifiers are applied, once for all callers', async () => {
  const { ZAnalytics } = await startLibrary();
  const other = createUser(refused);
  const first = ZAnalytics.initialize({ consentSource: createUser(agreed).source });
  expect(ZAnalytics.initialize({ consentSource: other.source })).toBe(first);
  await first;
  expect(heldByService()).toEqual(analyticsGranted);
  expect(other.source.getConsent).not.toHaveBeenCalled();
});

it.each<[string, Partial<ConsentSource>]>([
  ['there is no consent record', { getConsent: async () => null }],
  ['the identity cannot be read', { getIdentity: () => Promise.reject(new Error('no identity')) }],
])('everything is denied when %s', async (_, trouble) => {
  const { ZAnalytics, entries } = await startLibrary();
  await ZAnalytics.initialize({ consentSource: { ...createUser(agreed).source, ...trouble } });
  expect(heldByService()).toEqual(everythingDenied);
  expect(entries.at(-1)?.message).toMatch(/applying all-denied/);
});

it('a consent withdrawn in the middle of quick changes stays withdrawn', async () => {
  // The earlier a change, the slower its writes: were they not in turn, the first would come last.
  const { ZAnalytics } = await startLibrary();
  const { source, decide } = createUser(agreed);
  phoneSetup!.troubles = { 'analytics.setConsent': { delayMs: 300 } };
  const initialized = ZAnalytics.initialize({ consentSource: source });
  await vi.advanceTimersByTimeAsync(100);
  decide(refused);
  decide(agreed);
  await vi.advanceTimersByTimeAsync(250);
  phoneSetup!.troubles = { 'analytics.setUserId': { delayMs: 50 } };
  decide(refused);
  await vi.runAllTimersAsync();
  await initialized;
  expect(heldByService()).toEqual(everythingDenied);
  // The first reading, one for both changes during it, and one for the last.
  expect(source.getConsent).toHaveBeenCalledTimes(3);
});

it('a read that never settles fails closed after ten seconds and does not block later changes', async () => {
  const { ZAnalytics } = await startLibrary();
  const { source, decide } = createUser(agreed);
  await ZAnalytics.initialize({ consentSource: source });
  vi.mocked(source.getConsent).mockReturnValueOnce(new Promise(() => {}));
  decide(refused);
  await vi.advanceTimersByTimeAsync(9_999);
  expect(heldByService()).toEqual(analyticsGranted);
  await vi.advanceTimersByTimeAsync(1);
  expect(heldByService()).toEqual(everythingDenied);
  decide(agreed);
  await vi.runAllTimersAsync();
  expect(heldByService()).toEqual(analyticsGranted);
});

it('without a source it follows the native consent module', async () => {
  const { ZAnalytics } = await startLibrary();
  globalThis.phoneSetup = { consent: agreed, identity };
  await ZAnalytics.initialize();
  expect(heldByService()).toEqual(analyticsGranted);
  phone!.change({ consent: refused });
  await vi.runAllTimersAsync();
  expect(heldByService()).toEqual(everythingDenied);
});

it('an opt-out counts although the first consent could not be written', async () => {
  const { ZAnalytics } = await startLibrary();
  const { source, decide } = createUser(agreed);
  phoneSetup!.troubles = { 'analytics.setUserId': { error: 'service not ready' } };
  await expect(ZAnalytics.initialize({ consentSource: source })).rejects.toThrow('service not ready');
  phoneSetup!.troubles = {};
  decide(refused);
  await vi.runAllTimersAsync();
  expect(heldByService()).toEqual(everythingDenied);
});

it('a change that cannot be written is told, and the next one still counts', async () => {
  const { ZAnalytics, entries } = await startLibrary();
  const { source, decide } = createUser(agreed);
  await ZAnalytics.initialize({ consentSource: source });
  phoneSetup!.troubles = { 'analytics.setConsent': { error: 'service gone' } };
  decide(refused);
  await vi.runAllTimersAsync();
  expect(entries.at(-1)).toMatchObject({
    level: 'error',
    message: 'Re-applying consent on change failed: Error: service gone',
  });
  phoneSetup!.troubles = {};
  decide(refused);
  await vi.runAllTimersAsync();
  expect(heldByService()).toEqual(everythingDenied);
});

it('events go to the latest logger; without one, or without a name, they are dropped', async () => {
  const { ZAnalytics, ZAGenericEvent, entries } = await startLibrary();
  const log = (eventName: string) => ZAnalytics.logEvent(new ZAGenericEvent({ eventName }));
  const [first, second] = [{ logEvent: vi.fn() }, { logEvent: vi.fn() }];

  log('too_early');
  const removeFirst = ZAnalytics.setLogger(first);
  const removeSecond = ZAnalytics.setLogger(second);
  removeFirst();
  log('heard');
  log('   ');
  second.logEvent.mockImplementation(() => {
    throw new Error('full');
  });
  log('refused');
  removeSecond();
  log('too_late');

  expect(first.logEvent).not.toHaveBeenCalled();
  expect(second.logEvent.mock.calls).toEqual([
    [{ eventName: 'heard', params: {} }],
    [{ eventName: 'refused', params: {} }],
  ]);
  expect(entries.map(({ message }) => message)).toEqual([
    expect.stringContaining('before setLogger()'),
    expect.stringContaining("empty name (typeId 'generic')"),
    'logEvent delivery failed: Error: full',
    expect.stringContaining('before setLogger()'),
  ]);
});
