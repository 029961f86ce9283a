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

/** What goes wrong with one call. By default every service answers at once. */
type Trouble = { delayMs?: number; error?: string; neverAnswers?: boolean };

/** What the services answer. Each module adds its own entries, next to the code that reads them. */
export interface PhoneSetup {
  /** By service and call, for instance `{'push.getToken': {error: 'no network'}}`. */
  troubles?: Record<string, Trouble>;
}

/** What can happen to the application from outside, and the values that come along. */
type PhoneActions = {
  /** Changes what the services answer from now on. */
  change: [part: PhoneSetup];
  openLink: [url: string];
  openNotification: [message: PushMessage];
  receiveMessage: [message: PushMessage];
  refreshPushToken: [token: string];
  takeScreenshot: [];
  /** Every fence that was started hears of it. Where the phone is now, the browser says. */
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

/** Tells the phone something that needs no answer. */
export function tellPhone(service: string, call: string, detail?: unknown): void {
  phone.log.push(detail === undefined ? { service, call } : { service, call, detail });
}

/** Asks a native service: the call is logged, and may run into the trouble that a test has set up for it. */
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
