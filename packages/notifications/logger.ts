/**
 * Holds the one logger shared by the whole module, which an app can replace or reset, and falls
 * back to the console when a replacement throws.
 */
export type NotificationsLogRecord = {
  level: 'warning';
  code: string;
  message: string;
  error?: unknown;
  metadata?: Record<string, string>;
};

export type NotificationsLogger = { log: (record: NotificationsLogRecord) => void };

export const LOG_PREFIX = '[@zarvo-weather/notifications]';

const defaultLogger: NotificationsLogger = {
  // Leaves out a missing error, so that the console does not print "undefined".
  log: ({ message, error }) => (error === undefined ? console.warn(message) : console.warn(message, error)),
};

let currentLogger = defaultLogger;

export const getLogger = (): NotificationsLogger => currentLogger;

export function setNotificationsLogger(logger: NotificationsLogger): void {
  currentLogger = logger;
}

export const resetNotificationsLogger = (): void => setNotificationsLogger(defaultLogger);

/** A logger that throws must not fail the operation that logs. */
export function logBestEffort(record: NotificationsLogRecord): void {
  try {
    getLogger().log(record);
  } catch {
    // Uses the default directly, since the current logger has just failed.
    defaultLogger.log(record);
  }
}
