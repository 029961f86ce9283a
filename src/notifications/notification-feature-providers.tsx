import type { PropsWithChildren } from 'react';
import { useFeatures } from '@/core/features';
import { NotificationPermissionProvider } from './notification-permission';
import { NotificationPreferencesProvider } from './notification-preferences';
import { NotificationSubscriptionReconciler } from './notification-subscription-reconciler';

/**
 * Mounts the notification providers when the feature is on. The flag is fixed for the life of the process: a change
 * would remount every screen.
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
