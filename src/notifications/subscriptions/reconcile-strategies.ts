import {
  geohash,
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

/** What differs between the notification types. */
export type ReconcileStrategy<Desired> = {
  type: NotificationType;
  /** Logs its outcome and never rejects: null stands for a failure. */
  subscribeOne: (desired: Desired) => Promise<Receipt | null>;
  unsubscribeOne: (receipt: Receipt) => Promise<void>;
};

export const logReconcileFailure = (error: unknown, code: string, type: NotificationType): void =>
  logNotificationsFailure(code, error, { type });

async function subscribeAndLog(type: NotificationType, subscribe: () => Promise<Receipt>) {
  try {
    const receipt = await subscribe();
    logNotificationsEvent({
      code: 'subscribe_succeeded',
      message: `notifications: ${type} subscribe succeeded`,
      metadata: { type, topicName: receipt.topicName },
    });
    return receipt;
  } catch (error) {
    logReconcileFailure(error, 'subscribe_failed', type);
    return null;
  }
}

export const dailyStrategy: ReconcileStrategy<DesiredDailySubscription> = {
  type: 'daily',
  subscribeOne: (desired) =>
    subscribeAndLog('daily', () =>
      subscribeToDailyForecast({
        woeid: woeid(desired.woeid),
        lang: lang(desired.lang),
        unit: unit(desired.unit),
        localHour: desired.localHour,
        localMinute: desired.localMinute,
        timezone: tz(desired.timezone),
      }),
    ),
  unsubscribeOne: (receipt) => unsubscribeFromDailyForecast(receipt),
};

export const severeStrategy: ReconcileStrategy<DesiredSevereSubscription> = {
  type: 'severe',
  subscribeOne: (desired) =>
    subscribeAndLog('severe', () =>
      subscribeToSevereAlert({
        geohash: geohash(desired.geohash),
        lang: lang(desired.lang),
        severity: desired.severity,
      }),
    ),
  unsubscribeOne: (receipt) => unsubscribeFromSevereAlert(receipt),
};
