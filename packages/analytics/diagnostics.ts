type ZALogLevel = 'debug' | 'warning' | 'error';

export type ZALogEntry = {
  level: ZALogLevel;
  /** The part of the library that reports. */
  tag: string;
  message: string;
  error?: unknown;
};

type Handler = (entry: ZALogEntry) => void;

const ranks: Record<ZALogLevel, number> = { debug: 0, warning: 1, error: 2 };
const handlers = new Set<Handler>();
let minLevel: ZALogLevel = 'debug';

/** Where the application hears of events that were dropped or repaired. */
export const ZALog = {
  addHandler(handler: Handler): () => void {
    handlers.add(handler);
    return () => void handlers.delete(handler);
  },
  setMinLevel(level: ZALogLevel): void {
    minLevel = level;
  },
};

export function emitZALog(entry: ZALogEntry): void {
  if (ranks[entry.level] < ranks[minLevel]) return;
  for (const handler of handlers) {
    try {
      handler(entry);
    } catch {
      // A broken listener must not cost the others their entry, or the reporter its work.
    }
  }
}

export function reportDiagnostic(level: ZALogLevel, message: string, tag = 'ZAnalyticsRn'): void {
  const print = level === 'error' ? console.error : console.warn;
  print(`[zanalytics-rn] ${message}`);
  emitZALog({ level, tag, message });
}
