import { logTap } from '@/analytics';
import { checkConsentTrap, requestTrackingConsent } from '@/consent';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { logHandledError } from '@/core/telemetry';

const WATCHDOG_MS = 8000;

const report = (error: Error, stage: string) => logHandledError(error, { feature: 'consent-trap', stage });

/**
 * Lets the privacy service ask for consent, then calls `onComplete` once: when the check settles, or when the
 * watchdog fires, so that a check that hangs cannot block the forecast. Not withTimeLimit: a check that settles
 * late is still reported. The returned function abandons the work.
 */
export function settleConsent(onComplete: () => void): () => void {
  let isAbandoned = false;
  let isCompleted = false;
  let watchdog: ReturnType<typeof setTimeout> | undefined;

  function complete() {
    if (isCompleted) return;
    isCompleted = true;
    onComplete();
  }

  function handleTimeout() {
    report(new Error('Consent trap check timed out'), 'onboarding_timeout');
    complete();
  }

  function handleResolved() {
    if (isAbandoned) return;
    markLaunchCheckpoint('consent_trap_resolved');
    if (isCompleted) return;
    logTap({
      eventDescription: 'consent_tap',
      moduleName: 'onboarding',
      linkElement: 'setting',
      linkText: 'consent-trap-resolved',
    });
    complete();
  }

  function handleFailed(error: unknown) {
    if (isAbandoned) return;
    if (error instanceof Error) report(error, 'onboarding');
    complete();
  }

  async function run() {
    await requestTrackingConsent();
    // StrictMode has abandoned its first run by now, so the check runs once.
    if (isAbandoned) return;
    watchdog = setTimeout(handleTimeout, WATCHDOG_MS);
    markLaunchCheckpoint('consent_trap_requested');
    await checkConsentTrap().then(handleResolved, handleFailed);
    clearTimeout(watchdog);
  }

  void run();
  return () => {
    isAbandoned = true;
    clearTimeout(watchdog);
  };
}
