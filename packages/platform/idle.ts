const waiting = new Set<() => void>();

function runWaiting() {
  const due = [...waiting];
  waiting.clear();
  for (const callback of due) callback();
}

/**
 * Runs something when what is being drawn has come to its end, together with all else that waits for that. The
 * returned function cancels it.
 */
export function runAfterDrawing(callback: () => void): () => void {
  if (waiting.size === 0) setTimeout(runWaiting);
  waiting.add(callback);
  return () => waiting.delete(callback);
}

/** Runs something once nothing more urgent is left to do. The returned function cancels it. */
export function runWhenIdle(callback: () => void): () => void {
  const request = requestIdleCallback(callback);
  return () => cancelIdleCallback(request);
}
