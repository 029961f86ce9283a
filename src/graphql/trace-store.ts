const MAX_PLACES = 12;
const MAX_AGE_MS = 24 * 60 * 60 * 1000;

/** Identifies one GetCurrentConditions response in the service's logs. */
export type TraceEntry = {
  traceId: string;
  /** Epoch milliseconds */
  at: number;
  /** The "age" header: how long the response had been in a server-side cache. Null when unknown. */
  ageSeconds: number | null;
  ok: boolean;
};

type TraceSnapshot = {
  /** The place recorded last comes last. */
  byWoeid: { woeid: number; entry: TraceEntry }[];
  currentLocation: TraceEntry | null;
};

/** Ordered by the last recording, the oldest first */
const places = new Map<number, TraceEntry>();
let currentLocation: TraceEntry | null = null;
const breadcrumbed = new Set<string>();

export function recordWoeidTrace(woeid: number, entry: TraceEntry) {
  places.delete(woeid);
  places.set(woeid, entry);
  const [oldest] = places.keys();
  if (places.size > MAX_PLACES && oldest !== undefined) places.delete(oldest);
}

export function recordCurrentLocationTrace(entry: TraceEntry) {
  currentLocation = entry;
}

/** True only the first time that a key is seen. */
export function markSuccessBreadcrumbed(key: string): boolean {
  if (breadcrumbed.has(key)) return false;
  breadcrumbed.add(key);
  return true;
}

export function snapshotTraces(): TraceSnapshot {
  const now = Date.now();
  const isFresh = (entry: TraceEntry) => now - entry.at <= MAX_AGE_MS;
  return {
    byWoeid: [...places]
      .filter(([, entry]) => isFresh(entry))
      .map(([woeid, entry]) => ({ woeid, entry: { ...entry } })),
    currentLocation: currentLocation && isFresh(currentLocation) ? { ...currentLocation } : null,
  };
}

export function resetTraces() {
  places.clear();
  currentLocation = null;
  breadcrumbed.clear();
}
