import { type ReactNode, useEffect } from 'react';
import { askPhone, getPhoneSetup, tellPhone } from './browser-phone';
import { type NavigationReference, trackScreens } from './screen-tracking';

export type Severity = 'info' | 'warning' | 'error';
export type ObservabilityOptions = { appId: string; trackUnhandledRejections: boolean };

declare module './browser-phone' {
  interface PhoneSetup {
    observability?: { deviceId?: string; sessionId?: string };
  }
}

/** Fails when the service could not be started. */
export const initialize = (options: ObservabilityOptions): Promise<void> =>
  askPhone('observability', 'initialize', options, () => {});

// The reporting calls return at once, and a failure in them never reaches a caller.

export const addBreadcrumb = (text: string): void => tellPhone('observability', 'addBreadcrumb', { text });

export const logMessage = (text: string, severity: Severity, attributes?: Record<string, string>): void =>
  tellPhone('observability', 'logMessage', { text, severity, attributes });

export const addSessionProperty = (key: string, value: string, permanent: boolean): void =>
  tellPhone('observability', 'addSessionProperty', { key, value, permanent });

export const logHandledError = (error: Error, attributes?: Record<string, string>): void =>
  tellPhone('observability', 'logHandledError', { message: error.message, attributes });

export const getDeviceId = async (): Promise<string | null> =>
  getPhoneSetup().observability?.deviceId ?? null;

export const getSessionId = async (): Promise<string | null> =>
  getPhoneSetup().observability?.sessionId ?? null;

/** Reports which screen is open to the service. */
export function NavigationTracker({
  reference,
  children,
}: {
  reference: NavigationReference;
  children: ReactNode;
}) {
  useEffect(
    () =>
      trackScreens(reference, (name) => {
        tellPhone('observability', 'startView', { name });
        return () => tellPhone('observability', 'endView', { name });
      }),
    [reference],
  );
  return children;
}
