import { Redirect, useLocalSearchParams } from 'expo-router';
import { useScreenView } from '@/analytics';
import { useFeatureFlagsCacheApplied, useFeatures, useSevereNotificationSettings } from '@/core/features';
import type { NotificationType } from '@/notifications';
import { DailyNotificationDetail } from './daily-notification-detail';
import { moduleNames } from './module-names';
import { SevereNotificationDetail } from './severe-notification-detail';

/** The type that the route names, if this build offers settings for it. */
function useRouteType(): NotificationType | undefined {
  const { type } = useLocalSearchParams();
  const { notificationSettings } = useFeatures();
  const hasSevereSettings = useSevereNotificationSettings();
  // Without the feature its providers are not mounted, but a link can still open the route.
  if (!notificationSettings) return undefined;
  return type === 'daily' || (type === 'severe' && hasSevereSettings) ? type : undefined;
}

export function NotificationDetailScreen() {
  const type = useRouteType();
  const areFlagsApplied = useFeatureFlagsCacheApplied();
  useScreenView({
    name: type ? moduleNames[type] : 'settings',
    pageTypeDetail: 'settings',
    enabled: Boolean(type),
  });

  // At a cold start the stored remote flags may still turn the severe settings on.
  if (!type) return areFlagsApplied ? <Redirect href="/+not-found" /> : null;
  return type === 'daily' ? <DailyNotificationDetail /> : <SevereNotificationDetail />;
}
