import { useEffect, useRef } from 'react';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { useLocation } from '@/core/location';
import { useOnboarding } from '@/core/onboarding';
import { logHandledError } from '@/core/telemetry';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { checkConsentTrap, requestTrackingConsent } from './consent-prompts';

async function runCheck(stage: 'cold_launch' | 'foreground') {
  try {
    await checkConsentTrap();
  } catch (error) {
    if (error instanceof Error) logHandledError(error, { feature: 'consent-trap', stage });
  }
}

async function runLaunchCheck() {
  await requestTrackingConsent();
  markLaunchCheckpoint('consent_trap_requested');
  await runCheck('cold_launch');
  markLaunchCheckpoint('consent_trap_resolved');
}

/**
 * Lets the privacy module prompt for missing consent: once at launch, after the location has settled so that the two
 * prompts don't overlap, and on every return to the foreground. Onboarding runs its own check.
 */
export function useConsentTrapCheck() {
  const isLocating = useLocation().isLoading;
  const { isHydrated, isComplete, completedInSession } = useOnboarding();
  const isDueAtLaunch = isHydrated && isComplete && !completedInSession && !isLocating;
  const hasRunAtLaunch = useRef(false);

  useEffect(() => {
    if (!isDueAtLaunch || hasRunAtLaunch.current) return;
    hasRunAtLaunch.current = true;
    void runLaunchCheck();
  }, [isDueAtLaunch]);

  useEffect(
    () => (isComplete ? onReturnToForeground(() => void runCheck('foreground')) : undefined),
    [isComplete],
  );
}
