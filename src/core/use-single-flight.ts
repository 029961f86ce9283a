import { useRef } from 'react';

/**
 * Returns a function that runs a task unless an earlier one is still pending. The guard is a ref, so it also stops a
 * second press that comes before the next render.
 */
export function useSingleFlight() {
  const isPending = useRef(false);
  return async (task: () => Promise<void>) => {
    if (isPending.current) return;
    isPending.current = true;
    await task().finally(() => {
      isPending.current = false;
    });
  };
}
