import { setNotificationsLogger } from '@notifications';
import { logHandledError, logMessage, type TelemetrySeverity } from '@/core/telemetry';

type NotificationsEvent = {
  code: string;
  message?: string;
  severity?: TelemetrySeverity;
  /** Only an error object is worth a report of its own. */
  error?: unknown;
  metadata?: Record<string, string>;
};

/** The one way by which everything around notifications reports what has happened. */
export function logNotificationsEvent({ code, message, severity, error, metadata }: NotificationsEvent) {
  const attributes = { ...metadata, feature: 'notifications', code };
  if (error instanceof Error) logHandledError(error, attributes);
  else logMessage(message ?? `notifications: ${code}`, severity, attributes);
}

/** The platform also rejects with plain values, which say nothing worth a report. */
export function logNotificationsFailure(code: string, error: unknown, metadata?: Record<string, string>) {
  if (error instanceof Error) logNotificationsEvent({ code, error, metadata });
}

/** Sends the records of the push-topic package to telemetry instead of the console. */
export function installNotificationsLoggerBridge() {
  setNotificationsLogger({
    log: ({ level, ...event }) => logNotificationsEvent({ ...event, severity: level }),
  });
}
