/*
 * Renders one ad card: it decides whether a request may go out, builds the request config, and
 * connects the ad view's events to a request cycle. Until the card is live the frame holds only
 * its reserved room.
 */
import { useHasBeenForegrounded, useModulePositionLayout } from '@/analytics';
import type { AdSize } from '@packages/platform/advertising-view';
import { GAM_UNIT_ANDROID } from '../ad-config';
import { useAdsStatus } from '../ads-provider';
import { PXAdView } from '../sdk/px-ad-view';
import { adSlot } from './ad-events';
import { AdFrame, type AdFrameOptions } from './ad-frame';
import { type AdRequestOptions, useRequestConfig } from './use-request-config';
import { useRequestCycle } from './use-request-cycle';

export type AdOptions = Pick<AdRequestOptions, 'uniqueId' | 'screenName'> &
  Partial<AdRequestOptions> & {
    /** Called for each loaded ad and each change of its size. */
    onAdSize?: (size: AdSize) => void;
    /** Whether the caller allows a request now. */
    active?: boolean;
  };

export function WeatherAdCardContent({
  uniqueId,
  screenName,
  adUnit = GAM_UNIT_ANDROID,
  adSizes,
  adaptiveBanner = false,
  onAdSize,
  active = true,
  frame,
}: AdOptions & { frame: AdFrameOptions }) {
  const status = useAdsStatus();
  const hasBeenForegrounded = useHasBeenForegrounded();
  // When one of the three turns false, the ad view unmounts and the cycle ends. When all hold
  // again, a new cycle starts with a new view.
  const isLive = active && status === 'ready' && hasBeenForegrounded;
  const requestConfig = useRequestConfig({ uniqueId, screenName, adUnit, adSizes, adaptiveBanner });
  const { cycleKey, hasFailed, handlers } = useRequestCycle({ uniqueId, adUnit, adSizes, isLive, onAdSize });
  const onLayout = useModulePositionLayout(adSlot(uniqueId, adUnit).moduleName, !hasFailed);

  // Must stay below the hooks, whose order may not change between renders. The cycle hook keeps
  // running while nothing is shown, so it can clear the failure when a new cycle begins.
  if (hasFailed) return null;
  return (
    <AdFrame {...frame} onLayout={onLayout}>
      {isLive && (
        <PXAdView
          // A new cycle needs a new view: each requests once.
          key={cycleKey}
          testID="weather-ad-view"
          requestConfig={requestConfig}
          style={{ width: '100%', minHeight: frame.reservedHeight }}
          {...handlers}
        />
      )}
    </AdFrame>
  );
}
