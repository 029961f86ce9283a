import { useEffect, useEffectEvent } from 'react';
import { isConsentPromptOpen } from '@/consent';
import { useFeatures } from '@/core/features';
import { useLocation } from '@/core/location';
import { useIsForecastOnScreen } from '@/pager/forecast-on-screen';
import { usePagerController } from '@/pager/pager-controller';
import { onScreenshot } from '@packages/platform/screen-capture';
import { openSharePreview, type ShareRouteParams, useShareRouteParams } from './share-route';

let hasOpenedPreview = false;

function openPreviewOnce(params: ShareRouteParams) {
  if (hasOpenedPreview) return;
  hasOpenedPreview = true;
  openSharePreview(params, 'screenshot');
}

/** Opens the share preview after the first screenshot of the forecast in this process. */
export function useScreenshotShare() {
  const { shareScreenshotTrigger } = useFeatures();
  const isForecastOnScreen = useIsForecastOnScreen();
  const { isLoading } = useLocation();
  const { currentQueryInput } = usePagerController();
  const params = useShareRouteParams(shareScreenshotTrigger ? currentQueryInput : null, {
    requireLink: true,
    // The page's header requests the link. This hook mounts first, and would go ahead of the first conditions.
    cacheOnly: true,
  });

  const handleScreenshot = useEffectEvent(() => {
    if (params && isForecastOnScreen && !isLoading && !isConsentPromptOpen()) openPreviewOnce(params);
  });

  useEffect(() => {
    if (shareScreenshotTrigger) return onScreenshot(() => handleScreenshot());
  }, [shareScreenshotTrigger]);
}
