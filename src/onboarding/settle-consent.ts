import { checkConsentTrap } from '@/consent';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { logHandledError } from '@/core/telemetry';

const CONSENT_LIMIT_MS = 8000;

/**
 * Lets the privacy service ask for the consent that it needs. Never fails, and ends after a while even when the
 * service keeps silent: nobody is kept from the weather. Tells whether the service has come to its end.
 */
export async function settleConsent(): Promise<boolean> {
  const silence = new Error('Consent trap check timed out');
  let watchdog: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<never>((_, reject) => {
    watchdog = setTimeout(() => reject(silence), CONSENT_LIMIT_MS);
  });
  markLaunchCheckpoint('consent_trap_requested');
  try {
    await Promise.race([checkConsentTrap(), limit]);
    markLaunchCheckpoint('consent_trap_resolved');
    return true;
  } catch (error) {
    const stage = error === silence ? 'onboarding_timeout' : 'onboarding';
    if (error instanceof Error) logHandledError(error, { feature: 'consent-trap', stage });
    return false;
  } finally {
    clearTimeout(watchdog);
  }
}
