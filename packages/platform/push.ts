import { simulateNativeCall, getPhoneSetup, onPhoneAction, logNativeCall } from './browser-phone';
import { requestTopicOperation, resumeTopicOperations } from './browser-topics';
import { checkNotificationPermission } from './notification-permission';

/** Untrusted: the reader validates `data`. */
export type PushMessage = { messageId?: string; data?: Record<string, unknown> };
export type PushAuthorization = 'notDetermined' | 'denied' | 'authorized' | 'provisional' | 'ephemeral';

declare module './browser-phone' {
  interface PhoneSetup {
    push?: {
      isRegistered?: boolean;
      /** Follows the browser's notification permission unless it is set here. */
      authorization?: PushAuthorization;
      token?: string;
      /** The notification whose tap started the application. */
      initialNotification?: PushMessage;
    };
  }
}

const authorizations = {
  granted: 'authorized',
  denied: 'notDetermined',
  blocked: 'denied',
  unavailable: 'denied',
} as const;
const simulate = <Result>(call: string, detail: unknown, respond: () => Result | Promise<Result>) =>
  simulateNativeCall('push', call, detail, respond);

export const isRegistered = (): boolean => getPhoneSetup().push?.isRegistered ?? true;

export const getAuthorization = (): Promise<PushAuthorization> =>
  simulate(
    'getAuthorization',
    undefined,
    async () => getPhoneSetup().push?.authorization ?? authorizations[await checkNotificationPermission()],
  );

resumeTopicOperations();

export const subscribeToTopic = (topic: string): Promise<void> =>
  requestTopicOperation('subscribeToTopic', topic);

export const unsubscribeFromTopic = (topic: string): Promise<void> =>
  requestTopicOperation('unsubscribeFromTopic', topic);

export const getToken = (): Promise<string> =>
  simulate('getToken', undefined, () => getPhoneSetup().push?.token ?? 'browser');

/** The token of Apple's push service, which an Android phone does not have. */
export const getApnsToken = async (): Promise<string | null> => null;

export const setAutoInit = (enabled: boolean): Promise<void> =>
  simulate('setAutoInit', { enabled }, () => {});

/** The notification whose tap started the application. */
export const getInitialNotification = (): Promise<PushMessage | null> =>
  simulate('getInitialNotification', undefined, () => getPhoneSetup().push?.initialNotification ?? null);

/** Call it when the bundle loads: Android may start the process only to deliver a message. */
export const setBackgroundMessageHandler = (_handler: (message: PushMessage) => Promise<void>): void =>
  logNativeCall('push', 'setBackgroundMessageHandler');

export const onTokenRefresh = (listener: (token: string) => void): (() => void) =>
  onPhoneAction('refreshPushToken', listener);

/** A tap on a notification that brings the running application to the front. */
export const onNotificationOpened = (listener: (message: PushMessage) => void): (() => void) =>
  onPhoneAction('openNotification', listener);

export const onForegroundMessage = (listener: (message: PushMessage) => void): (() => void) =>
  onPhoneAction('receiveMessage', listener);
