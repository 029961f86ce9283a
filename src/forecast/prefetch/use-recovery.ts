import { useEffect, useEffectEvent } from 'react';
import { subscribeOutageEvents } from '@/core/outage/outage-events';

/** How often something that has failed is tried again without any other occasion. */
const RETRY_MS = 15_000;

/** Soon enough for the answer to come before a failure counts as an outage. */
const DOUBT_MS = 500;

/** Tries again as long as something is missing. */
export function useRetries(isMissingSomething: boolean, retry: () => void) {
  const onTick = useEffectEvent(retry);
  useEffect(() => {
    if (!isMissingSomething) return;
    const timer = setInterval(() => onTick(), RETRY_MS);
    return () => clearInterval(timer);
  }, [isMissingSomething]);
}

/**
 * A failure that no good answer follows soon counts as an outage, and an outage hides every page. So something else
 * is asked for after the first failure: when that comes, a part alone is missing, and the rest stays in view.
 */
export function useSecondOpinion(ask: () => void) {
  const onDoubt = useEffectEvent(ask);
  useEffect(() => {
    let isInDoubt = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const unsubscribe = subscribeOutageEvents(({ kind }) => {
      const isGood = kind === 'success';
      if (isGood) clearTimeout(timer);
      else if (!isInDoubt) timer = setTimeout(() => onDoubt(), DOUBT_MS);
      isInDoubt = !isGood;
    });
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, []);
}
