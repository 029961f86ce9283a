import { logNativeCall } from './browser-phone';

/** "denied" can still be requested, "blocked" cannot. */
export type NotificationPermission = 'granted' | 'denied' | 'blocked' | 'unavailable';

const permissions = { granted: 'granted', prompt: 'denied', denied: 'blocked' } as const;

export async function checkNotificationPermission(): Promise<NotificationPermission> {
  if (!('Notification' in globalThis)) return 'unavailable';
  // Not `Notification.permission`: headless Chromium always reports "denied" there.
  const { state } = await navigator.permissions.query({ name: 'notifications' });
  return permissions[state];
}

/** Shows the system's prompt, if it can still be shown. */
export async function requestNotificationPermission(): Promise<NotificationPermission> {
  logNativeCall('notification-permission', 'requestNotificationPermission');
  if ('Notification' in globalThis) await Notification.requestPermission();
  return checkNotificationPermission();
}

/** Opens this application's notification page of the system settings. */
export const openNotificationSettings = async (): Promise<void> =>
  logNativeCall('notification-permission', 'openNotificationSettings');
