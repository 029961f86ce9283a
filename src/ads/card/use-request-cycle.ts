import { useLayoutEffect, useRef, useState } from 'react';
import type { AdEventHandlers, AdSize } from '@packages/platform/advertising-view';
import { type RequestCycle, startRequestCycle } from './request-cycle';
import type { AdRequestOptions } from './use-request-config';

type Options = Pick<AdRequestOptions, 'uniqueId' | 'adUnit' | 'adSizes'> & {
  isLive: boolean;
  onAdSize?: (size: AdSize) => void;
};

/** Starts a request cycle whenever the slot becomes live. `hasFailed` stays set until the next cycle. */
export function useRequestCycle({ uniqueId, adUnit, adSizes, isLive, onAdSize }: Options) {
  const cycle = useRef<RequestCycle>(null);
  const [hasFailed, setHasFailed] = useState(false);

  const cycleKey = isLive ? `${uniqueId} ${adUnit}` : undefined;
  const [renderedKey, setRenderedKey] = useState(cycleKey);
  if (cycleKey !== renderedKey) {
    setRenderedKey(cycleKey);
    if (isLive) setHasFailed(false);
  }

  // A layout effect: the cycle must exist before the ad view's first event, or its reference would never be released.
  useLayoutEffect(() => {
    if (!isLive) return;
    const started = startRequestCycle(uniqueId, adUnit);
    cycle.current = started;
    return () => {
      cycle.current = null;
      started.end();
    };
  }, [isLive, uniqueId, adUnit]);

  const reportSize = ({ width, height }: AdSize) => onAdSize?.({ width, height });
  const handlers: AdEventHandlers = {
    onAdLoaded(ad) {
      cycle.current?.loaded(ad, adSizes);
      reportSize(ad);
    },
    onAdSizeChanged: reportSize,
    onAdFailed(failure) {
      cycle.current?.failed(failure);
      setHasFailed(true);
    },
    onAdImpression: () => cycle.current?.shown(),
    onAdClicked: () => cycle.current?.clicked(),
  };
  return { cycleKey, hasFailed, handlers };
}
