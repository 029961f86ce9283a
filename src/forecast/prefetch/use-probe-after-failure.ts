import { useEffect, useEffectEvent } from 'react';
import { subscribeOutageEvents } from '@/core/outage/outage-events';

/** Early enough for the response to arrive before a failure counts as an outage. */
const PROBE_DELAY_MS = 500;

/**
 * A failure that no success follows soon counts as an outage, and an outage hides every page. So a probe goes out
 * after the first failure: when it succeeds, only one document is failing and the rest stays in view.
 */
export function useProbeAfterFailure(probe: () => void) {
  const onProbe = useEffectEvent(probe);
  useEffect(() => {
    let isFailing = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const unsubscribe = subscribeOutageEvents(({ kind }) => {
      const isSuccess = kind === 'success';
      if (isSuccess) clearTimeout(timer);
      else if (!isFailing) timer = setTimeout(() => onProbe(), PROBE_DELAY_MS);
      isFailing = !isSuccess;
    });
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, []);
}
