import { switchApplication } from '@packages/platform/testing';
import { logAppleSearchAdsEvent, runAsaAttribution } from './search-ads';
import { resetATTListener, startATTListener } from './tracking-status';

const logger = { logEvent: vi.fn() };
let diagnostics: string[];

beforeEach(() => {
  vi.useFakeTimers();
  globalThis.phoneSetup = { operatingSystem: 'ios' };
  logger.logEvent.mockClear();
  diagnostics = [];
  for (const level of ['warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation((text: string) => void diagnostics.push(text));
});
afterEach(() => {
  resetATTListener();
  vi.useRealTimers();
});

function createStorage() {
  let hasLogged = false;
  return { hasLogged: async () => hasLogged, markLogged: async () => void (hasLogged = true) };
}

it('does nothing on Android', async () => {
  globalThis.phoneSetup = { operatingSystem: 'android' };
  const provider = vi.fn();
  startATTListener({ statusProvider: provider });
  startATTListener({ statusProvider: provider });
  logAppleSearchAdsEvent(logger, { storage: createStorage(), tokenProvider: provider });
  await vi.runAllTimersAsync();
  expect(provider).not.toHaveBeenCalled();
  expect(diagnostics).toEqual([]);
});

it('retries the token, logs it in pieces, and only once', async () => {
  const tokenProvider = vi
    .fn()
    .mockRejectedValueOnce('a')
    .mockRejectedValueOnce('b')
    .mockResolvedValue('x'.repeat(1234));
  const options = { storage: createStorage(), tokenProvider };
  expect(runAsaAttribution(logger, options)).toBe(runAsaAttribution(logger, options));
  await vi.advanceTimersByTimeAsync(9999);
  expect(logger.logEvent).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  await runAsaAttribution(logger, options);

  const params = {
    zAppleSearchAdsToken1: 'x'.repeat(500),
    zAppleSearchAdsToken2: 'x'.repeat(500),
    zAppleSearchAdsToken3: 'x'.repeat(234),
  };
  expect(logger.logEvent.mock.calls).toEqual([[{ eventName: 'apple_search_ads', params }]]);
  expect(diagnostics).toEqual([
    expect.stringContaining('attempt 1 of 3: a'),
    expect.stringContaining('attempt 2 of 3: b'),
  ]);
});

it('gives up after the last attempt without marking the token, and survives a missing module', async () => {
  const storage = createStorage();
  const sleep = vi.fn();
  await runAsaAttribution(logger, { storage, sleep, tokenProvider: () => Promise.reject('offline') });
  expect(diagnostics.at(-1)).toContain('after 3 attempts: offline');
  expect(sleep).toHaveBeenCalledTimes(2);
  expect(await storage.hasLogged()).toBe(false);

  await runAsaAttribution(logger);
  expect(diagnostics.at(-1)).toContain('aborted before logging');
});

it('writes the tracking status when it has changed or its last write failed', async () => {
  let status = 'notDetermined';
  const setDefaultParam = vi.fn().mockRejectedValueOnce('busy');
  startATTListener({ statusProvider: async () => status, setDefaultParam });
  startATTListener();
  for (const next of ['notDetermined', 'notDetermined', 'denied']) {
    await vi.runAllTimersAsync();
    status = next;
    switchApplication('hidden');
    switchApplication('visible');
  }
  await vi.runAllTimersAsync();

  expect(setDefaultParam.mock.calls.flat()).toEqual(['notDetermined', 'notDetermined', 'denied']);
  expect(diagnostics).toEqual([
    expect.stringContaining('more than once'),
    expect.stringContaining('next foreground: busy'),
  ]);
});
