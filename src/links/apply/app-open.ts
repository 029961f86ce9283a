import { nextTurn } from '@/analytics/next-turn';
import { enableAnalyticsCollection } from '@/core/analytics-collection';
import { logHandledError } from '@/core/telemetry';
import { logEvent } from '@packages/platform/analytics';
import { subscribeToDeepLinks } from '../link-bus';
import { type DeepLinkAttribution, isNotificationSource } from '../parse/attribution';

/** The URL is never logged: it may name a place. */
export async function logAppOpen({ source, widgetType, widgetSize, shareId }: DeepLinkAttribution) {
  try {
    await nextTurn();
    await logEvent('app_open', {
      zTrafficOrigin: source,
      ...(widgetType && { zWidgetType: widgetType }),
      ...(widgetSize && { zWidgetSize: widgetSize }),
      ...(shareId && { zShareId: shareId }),
    });
  } catch (error) {
    logHandledError(error, { feature: 'attribution', stage: 'analytics' });
  }
}

let isInitialized = false;

/** Logs an "app_open" event with its origin for each link on the bus, except for notification taps. */
export async function initializeAppOpenAttribution(): Promise<void> {
  if (isInitialized) return;
  isInitialized = true;
  await enableAnalyticsCollection();
  subscribeToDeepLinks((_, attribution) => {
    if (!isNotificationSource(attribution.source)) void logAppOpen(attribution);
  });
}
