import { tellPhone } from './browser-phone';

/** "denied" can still be asked for, "blocked" cannot. */
export type NotificationPermission = 'granted' | 'denied' | 'blocked' | 'unavailable';

const permissions = { granted: 'granted', prompt: 'denied', denied: 'blocked' } as const;

export async function checkNotificationPermission(): Promise<NotificationPermission> {
  if (!('Notification' in globalThis)) return 'unavailable';
  // Not `Notification.permission`: without a window, a browser says "denied" there whatever has been granted.
  const { state } = await navigator.permissions.query({ name: 'notifications' });
  return permissions[state];
}

/** Shows the system's prompt, where it still may. */
export async function requestNotificationPermission(): Promise<NotificationPermission> {
  tellPhone('notification-permission', 'requestNotificationPermission');
  if ('Notification' in globalThis) await Notification.requestPermission();
  return checkNotificationPermission();
}

/** Opens this application's notification page of the system settings. */
export const openNotificationSettings = async (): Promise<void> =>
  tellPhone('notification-permission', 'openNotificationSettings');
