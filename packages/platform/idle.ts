/**
 * Runs something once nothing more urgent is left to do, or at the latest after the given time. The returned function
 * cancels it.
 */
export function runWhenIdle(callback: () => void, latestMs?: number): () => void {
  const request = requestIdleCallback(callback, { timeout: latestMs });
  return () => cancelIdleCallback(request);
}

/** Resolves once pending renders are done, or at the latest after the given time. */
export const untilIdle = (latestMs: number): Promise<void> =>
  new Promise((resolve) => runWhenIdle(() => resolve(), latestMs));
