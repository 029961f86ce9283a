import { useEffect } from 'react';
import { i18n } from '@/i18n/i18n';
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
    const ensureChannels = () => void ensureAndroidNotificationChannels();
    ensureChannels();
    i18n.on('languageChanged', ensureChannels);
    return () => i18n.off('languageChanged', ensureChannels);
  }, []);

  return null;
}
