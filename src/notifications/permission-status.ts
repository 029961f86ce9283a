import type { PushAuthorization } from '@platform/push';

/** "undetermined" as long as the user may still be asked, "denied" once that is out of the question. */
export type NotificationPermissionStatus = 'undetermined' | 'granted' | 'denied';

/** The permission according to FCM, for code that runs without the permission provider. */
export function mapFcmAuthorizationStatus(status: PushAuthorization): NotificationPermissionStatus {
  if (status === 'notDetermined') return 'undetermined';
  return status === 'denied' ? 'denied' : 'granted';
}
