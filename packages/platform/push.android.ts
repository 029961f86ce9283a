import {
  AuthorizationStatus,
  getAPNSToken,
  getInitialNotification as readInitialNotification,
  getMessaging,
  getToken as readToken,
  hasPermission,
  isDeviceRegisteredForRemoteMessages,
  onMessage,
  onNotificationOpenedApp,
  onTokenRefresh as listenToTokenRefresh,
  setAutoInitEnabled,
  setBackgroundMessageHandler as registerBackgroundMessageHandler,
  subscribeToTopic as subscribe,
  unsubscribeFromTopic as unsubscribe,
} from '@react-native-firebase/messaging';
import type { PushAuthorization, PushMessage } from './push';

export const isRegistered = (): boolean => isDeviceRegisteredForRemoteMessages(getMessaging());

export async function getAuthorization(): Promise<PushAuthorization> {
  const names = {
    [AuthorizationStatus.NOT_DETERMINED]: 'notDetermined',
    [AuthorizationStatus.DENIED]: 'denied',
    [AuthorizationStatus.AUTHORIZED]: 'authorized',
    [AuthorizationStatus.PROVISIONAL]: 'provisional',
    [AuthorizationStatus.EPHEMERAL]: 'ephemeral',
  } as const;
  return names[await hasPermission(getMessaging())];
}

export const subscribeToTopic = async (topic: string): Promise<void> => subscribe(getMessaging(), topic);

export const unsubscribeFromTopic = async (topic: string): Promise<void> =>
  unsubscribe(getMessaging(), topic);

export const getToken = async (): Promise<string> => readToken(getMessaging());

export const getApnsToken = async (): Promise<string | null> => getAPNSToken(getMessaging());

export const setAutoInit = async (enabled: boolean): Promise<void> =>
  setAutoInitEnabled(getMessaging(), enabled);

export const getInitialNotification = async (): Promise<PushMessage | null> =>
  readInitialNotification(getMessaging());

export const setBackgroundMessageHandler = (handler: (message: PushMessage) => Promise<void>): void =>
  registerBackgroundMessageHandler(getMessaging(), handler);

export const onTokenRefresh = (listener: (token: string) => void): (() => void) =>
  listenToTokenRefresh(getMessaging(), listener);

export const onNotificationOpened = (listener: (message: PushMessage) => void): (() => void) =>
  onNotificationOpenedApp(getMessaging(), listener);

export const onForegroundMessage = (listener: (message: PushMessage) => void): (() => void) =>
  onMessage(getMessaging(), listener);
