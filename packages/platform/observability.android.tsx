/*
 * Sends telemetry through the Embrace client without letting a reporting failure disturb the
 * application. `initialize` is the exception and rejects, so its caller learns that the service
 * did not start. The other client calls go through `attempt`, which turns a throw or a rejection
 * into null.
 */
import {
  addBreadcrumb as sendBreadcrumb,
  addSessionProperty as sendSessionProperty,
  getCurrentSessionId,
  getDeviceId as readDeviceId,
  initialize as startService,
  logHandledError as sendHandledError,
  logMessage as sendMessage,
} from '@embrace-io/react-native';
import type { ReactNode } from 'react';
import type { NavigationTrackerProps, ObservabilityOptions, Severity } from './observability';
import { useScreenReports } from './screen-tracking';

export async function initialize({ appId, trackUnhandledRejections }: ObservabilityOptions): Promise<void> {
  // The client can signal failure by resolving to false, which would pass unnoticed without the
  // check below.
  const hasStarted = await startService({ sdkConfig: { ios: { appId }, trackUnhandledRejections } });
  if (!hasStarted) throw new Error('The observability service did not start');
}

/** Swallows a call's failure. Without its native module the client throws synchronously. */
async function attempt<Result>(call: () => Promise<Result>): Promise<Result | null> {
  try {
    // The await keeps a rejection inside this try; returning the bare promise would let it escape
    // the catch.
    return await call();
  } catch {
    return null;
  }
}

/**
 * The arrow function delays the client call until `attempt` is inside its try, so a synchronous
 * throw is caught too.
 */
export const addBreadcrumb = (text: string): void => void attempt(() => sendBreadcrumb(text));

export const logMessage = (text: string, severity: Severity, attributes?: Record<string, string>): void =>
  void attempt(() => sendMessage(text, severity, attributes));

export const addSessionProperty = (key: string, value: string, permanent: boolean): void =>
  void attempt(() => sendSessionProperty(key, value, permanent));

export const logHandledError = (error: Error, attributes?: Record<string, string>): void =>
  void attempt(() => sendHandledError(error, attributes));

/**
 * `||` also turns an empty id into null, which `??` would let through.
 */
export const getDeviceId = async (): Promise<string | null> => (await attempt(readDeviceId)) || null;

export const getSessionId = async (): Promise<string | null> => (await attempt(getCurrentSessionId)) || null;

const reportScreen = (screen: string) => addBreadcrumb(`screen ${screen}`);

export function NavigationTracker({ reference, children }: NavigationTrackerProps): ReactNode {
  useScreenReports(reference, reportScreen);
  return children;
}
