import type { AdSize, AdSizePair, FailedAd, LoadedAd } from '@packages/platform/advertising-view';
import { reportFailure } from '../report-failure';
import { pxsdk } from '../sdk/pxsdk';
import { adFormat, adSlot, logAdClick, logAdImpression, logAdRequest, logAdResponse } from './ad-events';
import { countSilentRecovery, reportOutcome } from './ad-outcomes';

const SILENCE_MS = 10_000;

export type RequestCycle = ReturnType<typeof startRequestCycle>;

/** Where an aspect ratio was requested first: whether the ad came edge to edge, or in the fallback size. */
function servedForm({ width, height }: AdSize, adSizes?: readonly AdSizePair[]) {
  const isAspectRatio = adSizes?.[0]?.every((side) => side < 10);
  if (!isAspectRatio) return undefined;
  return height >= width ? 'e2e' : 'fallback';
}

function release(reference: string) {
  try {
    pxsdk.releaseAd(reference);
  } catch (error) {
    reportFailure(error, 'release');
  }
}

/** The latest request of each slot. React may end one root, and its requests, after the next has sent its own. */
const latestRequests = new Map<string, object>();

/** Follows one ad request: logs its events, counts its outcome, and releases its ad when it ends. */
export function startRequestCycle(uniqueId: string, adUnit: string) {
  const slot = adSlot(uniqueId, adUnit);
  const request = {};
  latestRequests.set(uniqueId, request);
  const requestedAt = Date.now();
  let adRef: string | undefined;
  let format: string | undefined;
  let isSilent = false;

  logAdRequest(slot);
  const silenceTimer = setTimeout(() => {
    isSilent = true;
    reportOutcome('silent', uniqueId, adUnit, requestedAt);
  }, SILENCE_MS);

  function settle() {
    clearTimeout(silenceTimer);
    if (isSilent) countSilentRecovery();
    isSilent = false;
  }

  function holdReference(next: string | undefined) {
    if (adRef && adRef !== next) release(adRef);
    adRef = next;
  }

  return {
    loaded(ad: LoadedAd, adSizes?: readonly AdSizePair[]) {
      settle();
      if (ad.adRef) holdReference(ad.adRef);
      format = adFormat(ad.width, ad.height);
      logAdResponse(slot, 'success', format);
      const served = servedForm(ad, adSizes);
      const extra = { width: String(ad.width), height: String(ad.height), ...(served && { served }) };
      reportOutcome('loaded', uniqueId, adUnit, requestedAt, extra);
    },
    failed({ error, adUnitPath }: FailedAd) {
      settle();
      logAdResponse(slot, 'failed');
      reportOutcome('failed', uniqueId, adUnit, requestedAt, { error, adUnitPath });
      holdReference(undefined);
    },
    shown: () => logAdImpression(slot, format),
    clicked: () => logAdClick(slot, format),
    end() {
      clearTimeout(silenceTimer);
      if (adRef) release(adRef);
      // The slot identifier frees a request that is still under way, whichever it is.
      else if (latestRequests.get(uniqueId) === request) release(uniqueId);
    },
  };
}
