/** Runs the callback in idle time, or after the timeout at the latest. The returned function cancels it. */
export function runWhenIdle(callback: () => void, latestMs?: number): () => void {
  const request = requestIdleCallback(callback, { timeout: latestMs });
  return () => cancelIdleCallback(request);
}

/** Resolves once pending renders are done, or at the latest after the given time. */
export const untilIdle = (latestMs: number): Promise<void> =>
  new Promise((resolve) => runWhenIdle(() => resolve(), latestMs));
