/*
 * Checks, on fake timers, what settleConsent does when it is abandoned and when the consent check
 * outlasts the watchdog. Faults in phoneSetup delay, fail or hang the check, and the native log
 * shows which stages were reported and whether the resolved checkpoint was marked.
 */
import { nativeCalls } from '@packages/platform/testing';
import { settleConsent } from './settle-consent';

const CHECK = 'privacy.checkConsentTrap';
const stages = () =>
  nativeCalls('logHandledError').map(({ attributes }) => (attributes as { stage: string }).stage);
const hasResolvedCheckpoint = () =>
  nativeCalls('addBreadcrumb').some(({ text }) => String(text).includes('consent_trap_resolved'));

beforeEach(() => {
  vi.useFakeTimers();
  phone!.log.length = 0;
});
afterEach(() => vi.useRealTimers());

it.each([{ delayMs: 5_000 }, { delayMs: 5_000, error: 'no screen' }, { hangs: true }])(
  'ignores the outcome of an abandoned check (%o)',
  async (fault) => {
    globalThis.phoneSetup = { faults: { [CHECK]: fault } };
    const onComplete = vi.fn();
    const abandon = settleConsent(onComplete);
    // After one second the check is still pending and the watchdog is running, so abandoning has
    // to silence both.
    await vi.advanceTimersByTimeAsync(1_000);
    abandon();
    await vi.runAllTimersAsync();
    expect(onComplete).not.toHaveBeenCalled();
    expect([stages(), hasResolvedCheckpoint()]).toEqual([[], false]);
  },
);

it.each([
  ['resolves', undefined, ['onboarding_timeout'], true],
  ['fails', 'no screen', ['onboarding_timeout', 'onboarding'], false],
])('reports a check that %s after the watchdog, and completes once', async (_, error, expected, isMarked) => {
  globalThis.phoneSetup = { faults: { [CHECK]: { delayMs: 9_000, error } } };
  const onComplete = vi.fn();
  settleConsent(onComplete);
  // The check takes 9 seconds, so at 8 the watchdog has already completed the work. The late
  // outcome adds only its own trace: the checkpoint, or an 'onboarding' report.
  await vi.advanceTimersByTimeAsync(8_000);
  expect(onComplete).toHaveBeenCalledOnce();
  await vi.runAllTimersAsync();
  expect(onComplete).toHaveBeenCalledOnce();
  expect([stages(), hasResolvedCheckpoint()]).toEqual([expected, isMarked]);
});
