import type { NotificationPermission } from '@packages/platform/notification-permission';
import type { PushAuthorization } from '@packages/platform/push';

/** "undetermined" while the system can still prompt, "denied" once it cannot. */
export type NotificationPermissionStatus = 'undetermined' | 'granted' | 'denied';

/** Android reports "denied" while it can still prompt, and "blocked" once it cannot. */
export function mapAndroidNotificationStatus(result: NotificationPermission): NotificationPermissionStatus {
  if (result === 'granted') return 'granted';
  return result === 'denied' ? 'undetermined' : 'denied';
}

/** The permission according to FCM, for code that runs without the permission provider. */
export function mapFcmAuthorizationStatus(status: PushAuthorization): NotificationPermissionStatus {
  if (status === 'notDetermined') return 'undetermined';
  return status === 'denied' ? 'denied' : 'granted';
}
