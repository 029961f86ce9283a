/*
 * Shows the radar screen's banner ad and pads it from below once the ad has reported its width.
 */
import { useState } from 'react';
import { BANNER_SIZES, BANNER_UNIT } from '@/ads/ad-config';
import { WeatherAdCard } from '@/ads/weather-ad-card';
import { cornerClearance, useBottomSafeArea, useSideSafeArea } from '@packages/design-system';
import { useScreenCornerRadius } from '@packages/platform/screen-corners';
import { useWindow } from '@packages/platform/window';

/** The ad below the map, lifted clear of the bottom inset and of the display's rounded corners. */
export function RadarBanner() {
  const cornerRadius = useScreenCornerRadius();
  const windowWidth = useWindow().width;
  const bottomSafeArea = useBottomSafeArea();
  const sideSafeArea = useSideSafeArea();
  const [adWidth, setAdWidth] = useState<number | null>(null);
  // The clearance depends on the ad's width, so it is 0 until `onAdSize` reports one and causes
  // another render. The padding is the larger of clearance and bottom inset, not their sum, since
  // the same space serves both.
  const clearance = adWidth === null ? 0 : cornerClearance(cornerRadius, windowWidth, adWidth);

  return (
    <WeatherAdCard
      uniqueId="radar-fullscreen-banner"
      screenName="radar"
      adUnit={BANNER_UNIT}
      adSizes={BANNER_SIZES}
      adaptiveBanner
      reservedHeight={50}
      showLabel={false}
      onAdSize={({ width }) => setAdWidth(width)}
      style={[sideSafeArea, { paddingBottom: Math.max(bottomSafeArea, clearance) }]}
    />
  );
}
