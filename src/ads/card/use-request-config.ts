/*
 * Turns a card's options into the config object of its ad view, adding colour scheme, language and
 * the targeting key-values. The object is built anew on each render.
 */
import { useEffect, useState } from 'react';
import { useColorScheme } from '@/core/appearance';
import { useCurrentLanguage } from '@/i18n';
import type { AdRequestConfig, AdSizePair } from '@packages/platform/advertising-view';
import { buildInstrumentation, gaFirebaseAppId, warnOfMissingPosition } from './instrumentation';

export type AdRequestOptions = {
  /** A placement, optionally followed by ":" and the key of one instance. */
  uniqueId: string;
  screenName: string;
  adUnit: string;
  adSizes?: readonly AdSizePair[];
  adaptiveBanner: boolean;
};

export function useRequestConfig({
  uniqueId,
  screenName,
  adUnit,
  adSizes,
  adaptiveBanner,
}: AdRequestOptions): AdRequestConfig {
  const darkMode = useColorScheme() === 'dark';
  const language = useCurrentLanguage();
  // The function is passed, not called, so the lookup runs only on mount. A card that got null
  // keeps null for its lifetime.
  const [appId] = useState(gaFirebaseAppId);
  // Runs again only when the ad unit changes, not on each render.
  useEffect(() => warnOfMissingPosition(adUnit), [adUnit]);

  return {
    adUnitPath: adUnit,
    uniqueId,
    adSizes,
    darkMode,
    loadAdFromRef: false,
    enableGAMAdLabel: false,
    enableAdaptiveBanners: adaptiveBanner,
    adRefreshOptions: { refreshOnForegrounding: false },
    customInstrumentation: buildInstrumentation({ adUnit, screenName, language, appId }),
  };
}
