export { NotificationFeatureProviders } from './notification-feature-providers';
export {
  NotificationPermissionContext,
  type NotificationPermission,
  useNotificationPermission,
} from './notification-permission';
export {
  NotificationPreferencesContext,
  type NotificationPreferences,
  useNotificationPreferences,
} from './notification-preferences';
export { CURRENT_LOCATION_KEY, type LocationKey } from './notification-preferences-record';
export type { NotificationType } from './notification-preferences-rules';
export { installNotificationsLoggerBridge } from './notifications-log';
export type { NotificationPermissionStatus } from './permission-status';
