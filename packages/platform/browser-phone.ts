/**
 * The rest of a phone, for the application in a browser.
 *
 * What a browser has itself (position, storage, colour scheme, ...) is used directly. Everything else goes
 * through this one object: `window.phone.log` lists what the application told the native services, its
 * actions let a test play the phone's part, and `window.phoneSetup`, set before the page loads, decides
 * what the services answer. Without one, the setup is the JSON stored under "phone:setup".
 */

import { recall } from './browser-memory';
import { createListeners } from './listeners';
import type { PushMessage } from './push';

type PhoneCall = { service: string; call: string; detail?: unknown };

/** A simulated failure of one call. By default every call resolves at once. */
type Trouble = { delayMs?: number; error?: string; neverAnswers?: boolean };

/** What the simulated services return. Each module augments it next to the code that reads the entry. */
export interface PhoneSetup {
  /** By service and call, for instance `{'push.getToken': {error: 'no network'}}`. */
  troubles?: Record<string, Trouble>;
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
  (globalThis.phoneSetup ??= { ...recall<PhoneSetup>('setup', {}) });

export function onPhoneAction<Name extends keyof PhoneActions>(
  name: Name,
  listener: (...values: PhoneActions[Name]) => void,
): () => void {
  return actions.subscribe((action, values) => {
    if (action === name) listener(...(values as PhoneActions[Name]));
  });
}

/** Logs a fire-and-forget native call. */
export function tellPhone(service: string, call: string, detail?: unknown): void {
  phone.log.push(detail === undefined ? { service, call } : { service, call, detail });
}

/** Logs an asynchronous native call, and applies the `troubles` entry that is set up for it. */
export async function askPhone<Answer>(
  service: string,
  call: string,
  detail: unknown,
  answer: () => Answer | Promise<Answer>,
): Promise<Answer> {
  tellPhone(service, call, detail);
  const { delayMs, error, neverAnswers }: Trouble = getPhoneSetup().troubles?.[`${service}.${call}`] ?? {};
  if (neverAnswers) return new Promise(() => {});
  if (delayMs) await new Promise((done) => setTimeout(done, delayMs));
  if (error !== undefined) throw new Error(error);
  return answer();
}
