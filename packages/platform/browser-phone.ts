/**
 * Simulates the native services in a browser.
 *
 * What a browser has itself (position, storage, colour scheme, ...) is used directly. Everything else goes through this
 * module: `window.phone.log` lists the native calls, the methods of `window.phone` trigger native events, and
 * `window.phoneSetup`, set before the page loads, decides what the services return. Without one, the setup is the JSON
 * stored under "phone:setup".
 */

import { readPhoneState } from './browser-memory';
import { createListeners } from './listeners';
import type { PushMessage } from './push';

type PhoneCall = { service: string; call: string; detail?: unknown };

/** A simulated failure of one call. By default every call resolves at once. */
type Fault = { delayMs?: number; error?: string; hangs?: boolean };

/** What the simulated services return. Each module augments it next to the code that reads the entry. */
export interface PhoneSetup {
  /** By service and call, for instance `{'push.getToken': {error: 'no network'}}`. */
  faults?: Record<string, Fault>;
}

/** The native events that a test can trigger, with their arguments. */
type PhoneActions = {
  /** Merges into the setup from now on. */
  change: [part: PhoneSetup];
  openLink: [url: string];
  openNotification: [message: PushMessage];
  receiveMessage: [message: PushMessage];
  refreshPushToken: [token: string];
  takeScreenshot: [];
  /** Fires an exit for every started geofence. The position is the browser's own. */
  leaveGeofence: [];
  moveSignificantly: [];
};

type Phone = { log: PhoneCall[] } & {
  [Name in keyof PhoneActions]: (...values: PhoneActions[Name]) => void;
};

declare global {
  var phone: Phone | undefined;
  var phoneSetup: PhoneSetup | undefined;
}

const actions = createListeners<[name: keyof PhoneActions, values: unknown[]]>();

const act = <Name extends keyof PhoneActions>(name: Name, ...values: PhoneActions[Name]) =>
  actions.emit(name, values);

const phone: Phone = (globalThis.phone = {
  log: [],
  change: (part) => {
    Object.assign(getPhoneSetup(), part);
    act('change', part);
  },
  openLink: (url) => act('openLink', url),
  openNotification: (message) => act('openNotification', message),
  receiveMessage: (message) => act('receiveMessage', message),
  refreshPushToken: (token) => act('refreshPushToken', token),
  takeScreenshot: () => act('takeScreenshot'),
  leaveGeofence: () => act('leaveGeofence'),
  moveSignificantly: () => act('moveSignificantly'),
});

export const getPhoneSetup = (): PhoneSetup =>
  (globalThis.phoneSetup ??= { ...readPhoneState<PhoneSetup>('setup', {}) });

export function onPhoneAction<Name extends keyof PhoneActions>(
  name: Name,
  listener: (...values: PhoneActions[Name]) => void,
): () => void {
  return actions.subscribe((action, values) => {
    if (action === name) listener(...(values as PhoneActions[Name]));
  });
}

/** Logs a fire-and-forget native call. */
export function logNativeCall(service: string, call: string, detail?: unknown): void {
  phone.log.push(detail === undefined ? { service, call } : { service, call, detail });
}

/** Fails or delays as the `faults` entry of the call says. */
export async function applyFault(service: string, call: string): Promise<void> {
  const { delayMs, error, hangs }: Fault = getPhoneSetup().faults?.[`${service}.${call}`] ?? {};
  if (hangs) return new Promise(() => {});
  if (delayMs) await new Promise((done) => setTimeout(done, delayMs));
  if (error !== undefined) throw new Error(error);
}

/** Logs an asynchronous native call, and applies the `faults` entry that is set up for it. */
export async function simulateNativeCall<Result>(
  service: string,
  call: string,
  detail: unknown,
  respond: () => Result | Promise<Result>,
): Promise<Result> {
  logNativeCall(service, call, detail);
  await applyFault(service, call);
  return respond();
}
