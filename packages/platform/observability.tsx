/*
 * Hands telemetry calls to the browser phone's log instead of a service, and reads the device and
 * session ids from its setup. `initialize` goes through `simulateNativeCall`, so it is the one
 * call here that is simulated rather than just logged. `NavigationTracker` passes screens to
 * `addBreadcrumb`, so they are logged like other breadcrumbs.
 */
import type { ReactNode } from 'react';
import { simulateNativeCall, getPhoneSetup, logNativeCall } from './browser-phone';
import { type NavigationReference, useScreenReports } from './screen-tracking';

export type Severity = 'info' | 'warning' | 'error';
export type ObservabilityOptions = { appId: string; trackUnhandledRejections: boolean };

export type NavigationTrackerProps = { reference: NavigationReference; children: ReactNode };

/**
 * Merges an optional key into the shared `PhoneSetup`, so this file owns the shape of its own
 * settings.
 */
declare module './browser-phone' {
  interface PhoneSetup {
    observability?: { deviceId?: string; sessionId?: string };
  }
}

/** Rejects when the SDK fails to start. */
export const initialize = (options: ObservabilityOptions): Promise<void> =>
  simulateNativeCall('observability', 'initialize', options, () => {});

// The reporting calls return at once, and a failure in them never reaches a caller.

export const addBreadcrumb = (text: string): void =>
  logNativeCall('observability', 'addBreadcrumb', { text });

export const logMessage = (text: string, severity: Severity, attributes?: Record<string, string>): void =>
  logNativeCall('observability', 'logMessage', { text, severity, attributes });

export const addSessionProperty = (key: string, value: string, permanent: boolean): void =>
  logNativeCall('observability', 'addSessionProperty', { key, value, permanent });

/**
 * Just the message is taken from the error; its name and stack do not reach the log.
 */
export const logHandledError = (error: Error, attributes?: Record<string, string>): void =>
  logNativeCall('observability', 'logHandledError', { message: error.message, attributes });

/**
 * Null when the setup has no `observability` entry or the entry has no `deviceId`.
 */
export const getDeviceId = async (): Promise<string | null> =>
  getPhoneSetup().observability?.deviceId ?? null;

export const getSessionId = async (): Promise<string | null> =>
  getPhoneSetup().observability?.sessionId ?? null;

/**
 * Defined outside the component, so each render passes the same function to `useScreenReports`.
 */
const reportScreen = (screen: string) => addBreadcrumb(`screen ${screen}`);

/** Reports the current route to telemetry. */
export function NavigationTracker({ reference, children }: NavigationTrackerProps): ReactNode {
  useScreenReports(reference, reportScreen);
  return children;
}
