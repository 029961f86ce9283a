import { tellPhone } from './browser-phone';

/** "denied" can still be asked for, "blocked" cannot. */
export type NotificationPermission = 'granted' | 'denied' | 'blocked' | 'unavailable';

const permissions = { granted: 'granted', default: 'denied', denied: 'blocked' } as const;

export const checkNotificationPermission = async (): Promise<NotificationPermission> =>
  'Notification' in globalThis ? permissions[Notification.permission] : 'unavailable';

/** Shows the system's prompt, where it still may. */
export async function requestNotificationPermission(): Promise<NotificationPermission> {
  tellPhone('notification-permission', 'requestNotificationPermission');
  if ('Notification' in globalThis) await Notification.requestPermission();
  return checkNotificationPermission();
}

/** Opens this application's notification page of the system settings. */
export const openNotificationSettings = async (): Promise<void> =>
  tellPhone('notification-permission', 'openNotificationSettings');
