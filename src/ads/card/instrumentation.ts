/*
 * Assembles the key-values that go out with an ad request: region, language and screen name, plus
 * page details in store builds. The caller looks up the app id first and passes it in. A missing
 * app id or slot position leaves its key out, while an unknown region becomes "us".
 */
import { editionFields } from '@/analytics';
import { config } from '@/core/config';
import { logMessage } from '@/core/telemetry';
import { detectRegionCode } from '@/graphql/region-code';
import { getAnalyticsAppId } from '@packages/platform/analytics';
import { IS_STORE_BUILD } from '../ad-config';

let knownAppId: string | null = null;

export function gaFirebaseAppId(): string | null {
  try {
    // Asks again while the id is null; once found, it is reused by later cards.
    knownAppId ??= getAnalyticsAppId();
  } catch {
    // The request goes out without it, and the next card tries again.
  }
  return knownAppId;
}

/**
 * "x_mid_center" gives "mid_center". The position must end the path, so "x_mid_center_2" gives
 * undefined.
 */
const slotPosition = (adUnit: string) => /_((?:top|mid|btm)_center)$/.exec(adUnit)?.[1];

export function warnOfMissingPosition(adUnit: string, isStoreBuild = IS_STORE_BUILD) {
  if (isStoreBuild && !slotPosition(adUnit)) {
    logMessage('pxsdk ad unit has no slot position', 'warning', { adUnitPath: adUnit });
  }
}

function pageInstrumentation(adUnit: string) {
  const loc = slotPosition(adUnit);
  return { pt: 'weatherInfo', pageType: 'weatherInfo', pageUrl: config.adPageUrl, ...(loc && { loc }) };
}

type RequestContext = { adUnit: string; screenName: string; language: string; appId: string | null };

/** The key-values that describe a request to the ad server. */
export const buildInstrumentation = (
  { adUnit, screenName, language, appId }: RequestContext,
  isStoreBuild = IS_STORE_BUILD,
): Record<string, string> => ({
  ...(isStoreBuild && pageInstrumentation(adUnit)),
  region: detectRegionCode()?.toLowerCase() ?? 'us',
  lang: editionFields(language)?.zLocale ?? language.toLowerCase(),
  screenname: screenName,
  ...(appId && { ga_fbid: appId }),
});
