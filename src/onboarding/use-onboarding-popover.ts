import { useEffect, useEffectEvent, useState } from 'react';
import { setVersionedStoragePayload } from '@/core/storage/versioned-payload';
import { logHandledError } from '@/core/telemetry';
import { getItem } from '@packages/platform/key-value-store';

/** Never parsed: any value under the key marks the tip as seen. */
type PersistedPopoverSeenPayload = { version: 1; seen: true };
const seenPayload: PersistedPopoverSeenPayload = { version: 1, seen: true };

type OnboardingPopoverOptions = {
  canOpen: boolean;
  /** Called when the tip has left the screen, or is skipped because it was seen before. */
  onResolved?: () => void;
  storageKey: string;
  /** The telemetry stage of storage failures. */
  stage: string;
};

const reportFailure = (stage: string) => (error: unknown) =>
  logHandledError(error, { feature: 'onboarding', stage });

/** The state of a tip that shows once per installation. */
export function useOnboardingPopover({ canOpen, onResolved, storageKey, stage }: OnboardingPopoverOptions) {
  const [mounted, setMounted] = useState(false);
  const [visible, setVisible] = useState(false);

  const openUnlessSeen = useEffectEvent((stored: string | null) => {
    if (stored !== null) return onResolved?.();
    setMounted(true);
    setVisible(true);
  });

  useEffect(() => {
    if (!canOpen) return;
    let isCurrent = true;
    getItem(storageKey)
      .then((stored) => isCurrent && openUnlessSeen(stored))
      .catch(reportFailure(stage));
    return () => {
      isCurrent = false;
    };
  }, [canOpen, storageKey, stage]);

  const dismiss = () => setVisible(false);

  return {
    mounted,
    visible,
    dismiss,
    handleEntered: () => void setVersionedStoragePayload(storageKey, seenPayload).catch(reportFailure(stage)),
    handleExited: () => {
      setMounted(false);
      onResolved?.();
    },
    handleInteractionStart: () => {
      dismiss();
      return false;
    },
  };
}
