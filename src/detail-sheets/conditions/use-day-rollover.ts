import { useEffect, useEffectEvent } from 'react';
import { useRetries } from '@/core/use-retries';

/** Refetches a forecast whose first day has ended: at once, and again until one arrives that begins today. */
export function useDayRollover(hasEnded: boolean, refetch: () => void) {
  const onEnd = useEffectEvent(refetch);
  useEffect(() => {
    if (hasEnded) onEnd();
  }, [hasEnded]);
  useRetries(hasEnded, refetch);
}
