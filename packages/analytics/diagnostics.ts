import { createListeners } from '@packages/platform/listeners';

type ZALogLevel = 'debug' | 'warning' | 'error';

export type ZALogEntry = {
  level: ZALogLevel;
  /** The part of the library that reports. */
  tag: string;
  message: string;
  error?: unknown;
};

const ranks: Record<ZALogLevel, number> = { debug: 0, warning: 1, error: 2 };
// A handler that throws must not stop the other handlers, or the code that reports.
const handlers = createListeners<[ZALogEntry]>({ ignoreErrors: true });
let minLevel: ZALogLevel = 'debug';

/** Lets the application subscribe to the library's diagnostics, such as dropped events and coerced parameters. */
export const ZALog = {
  addHandler: handlers.subscribe,
  setMinLevel(level: ZALogLevel): void {
    minLevel = level;
  },
};

export function emitZALog(entry: ZALogEntry): void {
  if (ranks[entry.level] >= ranks[minLevel]) handlers.emit(entry);
}

export function reportDiagnostic(level: ZALogLevel, message: string, tag = 'ZAnalyticsRn'): void {
  const print = level === 'error' ? console.error : console.warn;
  print(`[zanalytics-rn] ${message}`);
  emitZALog({ level, tag, message });
}
