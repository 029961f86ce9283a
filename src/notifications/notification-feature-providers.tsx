import type { PropsWithChildren } from 'react';
import { useFeatures } from '@/core/features';
import { NotificationPermissionProvider } from './notification-permission';
import { NotificationPreferencesProvider } from './notification-preferences';
import { NotificationSubscriptionReconciler } from './notification-subscription-reconciler';

/**
 * The holders around the screens, in builds with notifications. That is fixed for the whole run: a change would
 * start every screen inside anew.
 */
export function NotificationFeatureProviders({ children }: PropsWithChildren) {
  if (!useFeatures().notificationSettings) return children;
  return (
    <NotificationPreferencesProvider>
      <NotificationPermissionProvider>
        {children}
        <NotificationSubscriptionReconciler />
      </NotificationPermissionProvider>
    </NotificationPreferencesProvider>
  );
}
