/*
 * Runs the analytics start-up against a simulated phone and checks the native calls that it
 * records. Each test loads fresh modules, calls the installers, then runs the fake timers to let
 * the deferred writes finish before it reads the log. Failures are set through `phoneSetup`, which
 * is emptied before each test.
 */
import type { ConsentSource } from '@packages/analytics';
import { nativeCalls } from '@packages/platform/testing';

/**
 * Answers with no consent and no identity, and never notifies of a change.
 */
const consentSource: ConsentSource = {
  getConsent: async () => null,
  getIdentity: async () => ({ sid: null, bid: null }),
  subscribe: () => () => {},
};

/** Start-up sets module state, so each test imports fresh modules. */
async function startProcess() {
  // Without this a failure stored by one test, or the logger it set, would carry over to the next.
  vi.resetModules();
  const { i18n } = await import('@/i18n');
  await i18n.init({ lng: 'en-US', initAsync: false });
  return {
    i18n,
    ...(await import('@packages/analytics')),
    ...(await import('./edition-fields')),
    ...(await import('./start-up')),
  };
}

beforeEach(() => {
  // `nextTurn` waits on `setTimeout`, so the property section is not written until a test runs the
  // timers.
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  globalThis.phoneSetup = {};
});
afterEach(() => {
  vi.useRealTimers();
});

it('keeps the edition fields in the default parameters across language changes', async () => {
  const { i18n, editionFields, installEditionFields } = await startProcess();
  installEditionFields();
  // The second install must not double the writes: the log below holds a single call for each
  // edition.
  installEditionFields();
  await vi.runAllTimersAsync();
  // Drops the calls made during start-up, so that the language changes alone are compared.
  phone!.log.length = 0;

  for (const language of ['zh-Hans-CN', 'es-419', 'en-GB']) await i18n.changeLanguage(language);
  await vi.runAllTimersAsync();
  // Three changes give two calls, as 'es-419' adds none.
  expect(nativeCalls('setDefaultEventParameters')).toEqual([
    { zLocale: 'zh-cn', zMarket: 'cn' },
    { zLocale: 'en-gb', zMarket: 'gb' },
  ]);
  expect(editionFields('en-US')).toEqual({ zLocale: 'en-us', zMarket: 'us' });
});

it('the library starts with its logger, and its warnings become breadcrumbs', async () => {
  const { initializeZAnalytics, installPropertySection, ZAnalytics, ZAGenericEvent } = await startProcess();
  installPropertySection();
  initializeZAnalytics(consentSource);
  // The 45 characters are cut to the limit of 40. The blank name below never reaches the logger,
  // and the library's warning about it arrives as a breadcrumb.
  ZAnalytics.logEvent(new ZAGenericEvent({ eventName: 'a'.repeat(45) }));
  ZAnalytics.logEvent(new ZAGenericEvent({ eventName: ' ' }));
  await vi.runAllTimersAsync();

  expect(nativeCalls('logEvent')).toEqual([{ name: 'a'.repeat(40), params: {} }]);
  expect(nativeCalls('setDefaultEventParameters')).toContainEqual({ zPropertySection: 'zarvo_weather' });
  expect(nativeCalls('addBreadcrumb')).toContainEqual({
    text: "[ZAnalyticsRn] logEvent() dropped an event with an empty name (typeId 'generic').",
  });
});

it('reports each failed stage, and still runs the others', async () => {
  const { initializeZAnalytics, installPropertySection, ZAnalytics, ZAGenericEvent } = await startProcess();
  const error = 'service not ready';
  phoneSetup!.faults = {
    'analytics.setDefaultEventParameters': { error },
    'analytics.setConsent': { error },
    'analytics.logEvent': { error },
  };
  installPropertySection();
  // The write must have failed before `initializeZAnalytics` runs, because that is when the stored
  // failure is read and reported.
  await vi.runAllTimersAsync();
  initializeZAnalytics(consentSource);
  ZAnalytics.logEvent(new ZAGenericEvent({ eventName: 'custom' }));
  await vi.runAllTimersAsync();

  // The stored failure is reported first. The consent fault surfaces as the stage 'initialize',
  // and the event is still attempted despite it.
  const stages = ['default_params', 'log_event', 'initialize'];
  expect(nativeCalls('logHandledError')).toEqual(
    stages.map((stage) => ({ message: error, attributes: expect.objectContaining({ stage }) })),
  );
});
