import { useEffect, useEffectEvent } from 'react';
import { getAppState, onAppStateChange } from '@packages/platform/app-state';
import { useIsServiceOut, useOutageState } from './outage';

const FIRST_RETRY_MS = 15_000;
const LONGEST_RETRY_MS = 5 * 60_000;
/** An outage hides every page, so its end has to be noticed soon. */
const LONGEST_OUTAGE_RETRY_MS = 30_000;

/**
 * Retries with exponential backoff while something is missing and the application is in the foreground. The backoff
 * starts over with another value of `missing`, at both ends of an outage, and on a return to the foreground.
 */
export function useRetries(missing: unknown, retry: () => void, firstOutageRetryMs = FIRST_RETRY_MS) {
  const isOut = useIsServiceOut();
  // Only an update ends that.
  const isBuildRefused = useOutageState() === 'kill-switch';
  const firstMs = isOut ? firstOutageRetryMs : FIRST_RETRY_MS;
  const longestMs = isOut ? LONGEST_OUTAGE_RETRY_MS : LONGEST_RETRY_MS;
  const onRetry = useEffectEvent(retry);

  useEffect(() => {
    if (!missing || isBuildRefused) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    function schedule(intervalMs: number) {
      if (getAppState() !== 'active') return;
      timer = setTimeout(() => {
        schedule(Math.min(2 * intervalMs, longestMs));
        onRetry();
      }, intervalMs);
    }

    schedule(firstMs);
    const unsubscribe = onAppStateChange(() => {
      clearTimeout(timer);
      schedule(firstMs);
    });
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [missing, firstMs, longestMs, isBuildRefused]);
}
