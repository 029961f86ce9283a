import { useEffect, useState } from 'react';
import { setVersionedStoragePayload } from '@/core/storage/versioned-payload';
import { logHandledError } from '@/core/telemetry';
import { getItem } from '@platform/key-value-store';

type OnboardingPopover = {
  /** Whether it is this tip's turn. */
  canOpen: boolean;
  storageKey: string;
  stage: string;
};

const reportFailure = (stage: string) => (error: unknown) =>
  logHandledError(error, { feature: 'onboarding', stage });

/** A tip that shows once in the life of the application. It is resolved when it has been seen, now or before. */
export function useOnboardingPopover({ canOpen, storageKey, stage }: OnboardingPopover) {
  const [phase, setPhase] = useState<'waiting' | 'showing' | 'leaving' | 'resolved'>('waiting');

  useEffect(() => {
    if (!canOpen) return;
    let isWanted = true;
    getItem(storageKey)
      .then((seen) => isWanted && setPhase(seen === null ? 'showing' : 'resolved'))
      .catch(reportFailure(stage));
    return () => {
      isWanted = false;
    };
  }, [canOpen, storageKey, stage]);

  return {
    isResolved: phase === 'resolved',
    tip: {
      mounted: phase === 'showing' || phase === 'leaving',
      visible: phase === 'showing',
      dismiss: () => setPhase((current) => (current === 'showing' ? 'leaving' : current)),
      handleEntered: () =>
        void setVersionedStoragePayload(storageKey, { version: 1, seen: true }).catch(reportFailure(stage)),
      handleExited: () => setPhase('resolved'),
    },
  };
}
