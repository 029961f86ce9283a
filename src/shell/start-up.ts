import {
  enableAnalyticsCollection,
  initializeAppOpenAttribution,
  initializeZAnalytics,
  installEditionFields,
  installPropertySection,
} from '@/analytics';
import { weatherConsentSource } from '@/consent';
import { installDevThemeToggle } from '@/core/appearance';
import { config } from '@/core/config';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { isPhysicalDevice } from '@platform/device-info';
import { setMapAccessToken } from '@platform/map-access';
import { initialize } from '@platform/observability';
import { holdSplash } from '@platform/splash';
import { startFonts } from './fonts';

/** Reports from emulators would only blur the picture. */
async function startReports() {
  if (!isPhysicalDevice()) return;
  await initialize({ appId: config.embraceAppId, trackUnhandledRejections: true });
  markLaunchCheckpoint('embrace_init');
}

/** What the application sets going before its first drawing, in this order. None of these waits for another. */
export function startApplication() {
  installDevThemeToggle();
  startFonts();
  setMapAccessToken(config.mapboxAccessToken);
  holdSplash();
  // Here the push topics get their log.
  void enableAnalyticsCollection();
  installPropertySection();
  installEditionFields();
  // Whatever became of it, the analytics library starts afterwards, so that its troubles can be reported.
  void startReports()
    .catch(() => {})
    .then(() => initializeZAnalytics(weatherConsentSource));
  void initializeAppOpenAttribution();
}
