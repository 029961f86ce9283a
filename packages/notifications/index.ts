export { DAILY_ANDROID_CHANNEL_ID, SEVERE_ANDROID_CHANNEL_ID } from './constants';
export {
  FcmNotInitializedError,
  FcmSubscribeFailedError,
  FcmUnsubscribeFailedError,
  LegacyDeregisterFailedError,
  NotImplementedError,
  PermissionDeniedError,
  RegistryWriteFailedError,
  SubscriptionError,
} from './errors';
export { isTopicTimeout } from './fcm-topics';
export { deregisterFromOstrand } from './legacy-deregistration';
export { resetNotificationsLogger, setNotificationsLogger } from './logger';
export type { NotificationsLogger, NotificationsLogRecord } from './logger';
export { reaffirmSubscriptions } from './reaffirm';
export type { ReaffirmResult } from './reaffirm';
export type { Receipt } from './receipt';
export { subscribeToDailyForecast, subscribeToPrecipAlert, subscribeToSevereAlert } from './subscribe';
export type { DailyTopicDimensions, PrecipTopicDimensions, SevereTopicDimensions } from './topics';
export {
  unsubscribeFromDailyForecast,
  unsubscribeFromPrecipAlert,
  unsubscribeFromSevereAlert,
} from './unsubscribe';
export { geohash, lang, tz, unit, woeid } from './validators';
