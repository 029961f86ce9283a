import { useEffect, useEffectEvent, useRef } from 'react';
import { getAppState, onAppStateChange } from '@packages/platform/app-state';
import { useIsServiceOut, useOutageState } from './outage';

const FIRST_RETRY_MS = 15_000;
const LONGEST_RETRY_MS = 5 * 60_000;
/** An outage hides every page, so its end has to be noticed soon. */
const LONGEST_OUTAGE_RETRY_MS = 30_000;

const startBackoff = () => ({ retries: 0, sinceMs: Date.now() });

/**
 * Retries with exponential backoff while something is missing and the application is in the foreground. Another value of
 * `missing` starts the backoff over.
 */
export function useRetries(missing: unknown, retry: () => void) {
  const isOut = useIsServiceOut();
  // Only an update ends that.
  const isBuildRefused = useOutageState() === 'kill-switch';
  const onRetry = useEffectEvent(retry);
  // A ref, so that the backoff outlives the start and the end of an outage.
  const backoff = useRef({ retries: 0, sinceMs: 0 });
  useEffect(() => {
    backoff.current = startBackoff();
  }, [missing]);

  useEffect(() => {
    if (!missing || isBuildRefused) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    function schedule() {
      if (getAppState() !== 'active') return;
      const { retries, sinceMs } = backoff.current;
      const longestMs = isOut ? LONGEST_OUTAGE_RETRY_MS : LONGEST_RETRY_MS;
      const intervalMs = Math.min(FIRST_RETRY_MS * 2 ** retries, longestMs);
      const elapsedMs = Math.max(0, Date.now() - sinceMs);
      timer = setTimeout(
        () => {
          backoff.current = { retries: retries + 1, sinceMs: Date.now() };
          schedule();
          onRetry();
        },
        Math.max(0, intervalMs - elapsedMs),
      );
    }

    schedule();
    const unsubscribe = onAppStateChange(() => {
      clearTimeout(timer);
      backoff.current = startBackoff();
      schedule();
    });
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [missing, isOut, isBuildRefused]);
}
