import { initializeZAnalytics, installEditionFields, installPropertySection } from '@/analytics';
import { weatherConsentSource } from '@/consent';
import { enableAnalyticsCollection } from '@/core/analytics-collection';
import { installDevThemeToggle } from '@/core/appearance';
import { config } from '@/core/config';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { initializeAppOpenAttribution } from '@/links';
import { installNotificationsLoggerBridge } from '@/notifications';
import { isPhysicalDevice } from '@packages/platform/device-info';
import { setMapAccessToken } from '@packages/platform/map-access';
import { initialize } from '@packages/platform/observability';
import { holdLaunchSplash } from '@packages/platform/splash';
import { startFonts } from './fonts';

/** Analytics starts once telemetry has settled, successfully or not, so that its own failures can be reported. */
async function startTelemetryAndAnalytics() {
  // Emulator sessions stay out of telemetry.
  if (isPhysicalDevice()) {
    await initialize({ appId: config.embraceAppId, trackUnhandledRejections: true })
      .then(() => markLaunchCheckpoint('embrace_init'))
      .catch(() => {});
  }
  initializeZAnalytics(weatherConsentSource);
}

/** The calls before the first render, in a fixed order. None of them waits for another. */
export function startApplication() {
  installDevThemeToggle();
  startFonts();
  setMapAccessToken(config.mapboxAccessToken);
  holdLaunchSplash();
  installNotificationsLoggerBridge();
  void enableAnalyticsCollection();
  installPropertySection();
  installEditionFields();
  void startTelemetryAndAnalytics();
  void initializeAppOpenAttribution();
}
