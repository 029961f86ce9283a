import { initializeZAnalytics, installEditionFields, installPropertySection } from '@/analytics';
import { weatherConsentSource } from '@/consent';
import { enableAnalyticsCollection } from '@/core/analytics-collection';
import { installDevThemeToggle } from '@/core/appearance';
import { config } from '@/core/config';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { initializeAppOpenAttribution } from '@/links';
import { installNotificationsLoggerBridge } from '@/notifications';
import { isPhysicalDevice } from '@platform/device-info';
import { setMapAccessToken } from '@platform/map-access';
import { initialize } from '@platform/observability';
import { holdLaunchSplash } from '@platform/splash';
import { startFonts } from './fonts';

/** Whatever became of the telemetry, the analytics library starts after it, so that its troubles can be reported. */
async function startReports() {
  // Emulators would only blur the picture.
  if (isPhysicalDevice()) {
    await initialize({ appId: config.embraceAppId, trackUnhandledRejections: true })
      .then(() => markLaunchCheckpoint('embrace_init'))
      .catch(() => {});
  }
  initializeZAnalytics(weatherConsentSource);
}

/** What the application sets going before its first drawing, in this order. None of these waits for another. */
export function startApplication() {
  installDevThemeToggle();
  startFonts();
  setMapAccessToken(config.mapboxAccessToken);
  holdLaunchSplash();
  installNotificationsLoggerBridge();
  void enableAnalyticsCollection();
  installPropertySection();
  installEditionFields();
  void startReports();
  void initializeAppOpenAttribution();
}
