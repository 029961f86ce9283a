import {
  geohash,
  isTopicTimeout,
  lang,
  type Receipt,
  subscribeToDailyForecast,
  subscribeToSevereAlert,
  tz,
  unit,
  unsubscribeFromDailyForecast,
  unsubscribeFromSevereAlert,
  woeid,
} from '@packages/notifications';
import type { NotificationType } from '../notification-preferences-rules';
import { logNotificationsEvent, logNotificationsFailure } from '../notifications-log';
import type { DesiredDailySubscription, DesiredSevereSubscription } from './desired-subscriptions';

type StoreReceipt = (receipt: Receipt) => Promise<void>;

/** What differs between the notification types. */
export type ReconcileStrategy<Desired> = {
  type: NotificationType;
  /**
   * Passes on the receipt before the request goes out. Logs its outcome and never rejects: false means that the device
   * has not joined the topic and will not.
   */
  subscribeOne: (desired: Desired, store: StoreReceipt) => Promise<boolean>;
  unsubscribeOne: (receipt: Receipt) => Promise<void>;
};

export const logReconcileFailure = (error: unknown, code: string, type: NotificationType): void =>
  logNotificationsFailure(code, error, { type });

async function subscribeAndLog(type: NotificationType, subscribe: () => Promise<Receipt>) {
  try {
    const { topicName } = await subscribe();
    logNotificationsEvent({
      code: 'subscribe_succeeded',
      message: `notifications: ${type} subscribe succeeded`,
      metadata: { type, topicName },
    });
    return true;
  } catch (error) {
    logReconcileFailure(error, 'subscribe_failed', type);
    return isTopicTimeout(error);
  }
}

export const dailyStrategy: ReconcileStrategy<DesiredDailySubscription> = {
  type: 'daily',
  subscribeOne: (desired, store) =>
    subscribeAndLog('daily', () =>
      subscribeToDailyForecast(
        {
          woeid: woeid(desired.woeid),
          lang: lang(desired.lang),
          unit: unit(desired.unit),
          localHour: desired.localHour,
          localMinute: desired.localMinute,
          timezone: tz(desired.timezone),
        },
        store,
      ),
    ),
  unsubscribeOne: (receipt) => unsubscribeFromDailyForecast(receipt),
};

export const severeStrategy: ReconcileStrategy<DesiredSevereSubscription> = {
  type: 'severe',
  subscribeOne: (desired, store) =>
    subscribeAndLog('severe', () =>
      subscribeToSevereAlert(
        {
          geohash: geohash(desired.geohash),
          lang: lang(desired.lang),
          severity: desired.severity,
        },
        store,
      ),
    ),
  unsubscribeOne: (receipt) => unsubscribeFromSevereAlert(receipt),
};
