import { logHandledError, logMessage, type TelemetrySeverity } from '@/core/telemetry';
import { setNotificationsLogger } from '@packages/notifications';

type NotificationsEvent = {
  code: string;
  message?: string;
  severity?: TelemetrySeverity;
  /** Reported as a handled error if it is an `Error`, otherwise dropped. */
  error?: unknown;
  metadata?: Record<string, string>;
};

/** The single path from notification code to telemetry. */
export function logNotificationsEvent({ code, message, severity, error, metadata }: NotificationsEvent) {
  const attributes = { ...metadata, feature: 'notifications', code };
  if (error instanceof Error) logHandledError(error, attributes);
  else logMessage(message ?? `notifications: ${code}`, severity, attributes);
}

/** Ignores rejections that are not an `Error`: they carry nothing to report. */
export function logNotificationsFailure(code: string, error: unknown, metadata?: Record<string, string>) {
  if (error instanceof Error) logNotificationsEvent({ code, error, metadata });
}

/** Sends the records of the push-topic package to telemetry instead of the console. */
export function installNotificationsLoggerBridge() {
  setNotificationsLogger({
    log: ({ level, ...event }) => logNotificationsEvent({ ...event, severity: level }),
  });
}
