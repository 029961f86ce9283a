/** Runs something once nothing more urgent is left to do. The returned function cancels it. */
export function runWhenIdle(callback: () => void): () => void {
  const request = requestIdleCallback(callback);
  return () => cancelIdleCallback(request);
}
