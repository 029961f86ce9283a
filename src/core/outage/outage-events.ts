export type OutageKind = 'success' | 'service-error' | 'network-error' | 'min-version-required';
export type OutageEvent = { kind: OutageKind };
type OutageListener = (event: OutageEvent) => void;

const listeners = new Set<OutageListener>();

/** Events are not kept: a listener hears only what happens after it has subscribed. */
export function subscribeOutageEvents(listener: OutageListener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function emitOutageEvent(event: OutageEvent) {
  listeners.forEach((listener) => listener(event));
}
