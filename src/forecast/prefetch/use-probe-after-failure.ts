import { useEffect, useEffectEvent } from 'react';
import { useOutageState } from '@/core/outage';
import { subscribeOutageEvents } from '@/core/outage/outage-events';

/**
 * The second is for a network that is still connecting. Its response must arrive before the failure counts as an
 * outage.
 */
const PROBE_DELAYS_MS = [500, 2200];

/**
 * A failure that no success follows soon counts as an outage, and an outage hides every page. So probes go out after
 * the first failure: when one succeeds, only one document is failing and the rest stays in view.
 */
export function useProbeAfterFailure(probe: () => void) {
  const isBuildRefused = useOutageState() === 'kill-switch';
  const onProbe = useEffectEvent(probe);
  useEffect(() => {
    if (isBuildRefused) return;
    let timers: ReturnType<typeof setTimeout>[] = [];
    function endFailure() {
      timers.forEach(clearTimeout);
      timers = [];
    }
    const unsubscribe = subscribeOutageEvents(({ kind }) => {
      if (kind === 'success') endFailure();
      else if (timers.length === 0) timers = PROBE_DELAYS_MS.map((ms) => setTimeout(() => onProbe(), ms));
    });
    return () => {
      endFailure();
      unsubscribe();
    };
  }, [isBuildRefused]);
}
