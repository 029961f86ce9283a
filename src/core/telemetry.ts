import {
  addBreadcrumb as sendBreadcrumb,
  addSessionProperty as sendSessionProperty,
  getDeviceId,
  getSessionId,
  logHandledError as sendHandledError,
  logMessage as sendMessage,
} from '@packages/platform/observability';

type TelemetryAttributes = Record<string, string>;
export type TelemetrySeverity = 'info' | 'warning' | 'error';

/** Swallows exceptions and rejections alike: telemetry must never break its caller. */
function ignoringFailure(report: () => unknown) {
  try {
    Promise.resolve(report()).catch(() => {});
  } catch {
    // There is nowhere to report a failed report.
  }
}

async function orNull(query: () => Promise<string | null | undefined>) {
  try {
    return (await query()) ?? null;
  } catch {
    return null;
  }
}

export function addBreadcrumb(message: string) {
  ignoringFailure(() => sendBreadcrumb(message));
}

export function logMessage(
  message: string,
  severity: TelemetrySeverity = 'info',
  attributes?: TelemetryAttributes,
) {
  ignoringFailure(() => sendMessage(message, severity, attributes));
}

export function addSessionProperty(key: string, value: string, isPermanent: boolean) {
  ignoringFailure(() => sendSessionProperty(key, value, isPermanent));
}

function toError(thrown: unknown): Error {
  if (thrown instanceof Error) return thrown;
  try {
    return new Error(String(thrown));
  } catch {
    // String() throws for an object without a usable toString, such as one without a prototype.
    return new Error(Object.prototype.toString.call(thrown));
  }
}

export function logHandledError(error: unknown, attributes?: TelemetryAttributes) {
  ignoringFailure(() => sendHandledError(toError(error), attributes));
}

/** Reports the kind of an error whose message may quote a URL, and with it a place, an e-mail or an access token. */
export function logErrorKind(summary: string, error: unknown, attributes?: TelemetryAttributes) {
  const kind = error instanceof Error ? error.name : typeof error;
  logHandledError(new Error(`${summary}: ${kind}`), attributes);
}

export const getEmbraceDeviceId = () => orNull(getDeviceId);
export const getEmbraceSessionId = () => orNull(getSessionId);
