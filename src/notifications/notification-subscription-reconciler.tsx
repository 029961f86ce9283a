import { useEffect } from 'react';
import { onLanguageChange } from '@/i18n/i18n';
import { useCurrentLocationGeofence } from './geofence/use-current-location-geofence';
import { ensureAndroidNotificationChannels } from './notification-channels';
import { useNotificationSubscriptionReconciler } from './subscriptions/use-subscription-reconciler';
import { useNotificationTapRouting } from './use-notification-tap-routing';

/** Hosts the background hooks in a component of its own, so that their updates render nothing else. */
export function NotificationSubscriptionReconciler() {
  useNotificationSubscriptionReconciler();
  useCurrentLocationGeofence();
  useNotificationTapRouting();

  useEffect(() => {
    void ensureAndroidNotificationChannels();
    return onLanguageChange(() => void ensureAndroidNotificationChannels());
  }, []);

  return null;
}
