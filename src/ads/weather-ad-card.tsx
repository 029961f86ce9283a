import { type ComponentType, lazy, Suspense } from 'react';
import { useAdsEnabled } from '@/core/features';
import { useAdsStatus } from './ads-provider';
import { AdFrame, type AdFrameOptions } from './card/ad-frame';
import type { AdOptions } from './card/weather-ad-card-content';
import { reportFailure } from './report-failure';

// Lazy, so that a browser does not download the ad view while ads are off.
const Content = lazy<ComponentType<AdOptions & { frame: AdFrameOptions }>>(async () => {
  try {
    return { default: (await import('./card/weather-ad-card-content')).WeatherAdCardContent };
  } catch (error) {
    // A rejected `lazy` import would reach the screen's error boundary. Leave only the slot empty.
    reportFailure(error, 'load');
    return { default: () => null };
  }
});

type WeatherAdCardProps = AdOptions & Partial<AdFrameOptions>;

/** An ad slot. It keeps its room while it waits, and takes none when ads are off or have failed. */
export function WeatherAdCard({
  reservedHeight = 250,
  showLabel = true,
  style,
  ...options
}: WeatherAdCardProps) {
  const isEnabled = useAdsEnabled();
  const status = useAdsStatus();
  if (!isEnabled || status === 'failed') return null;

  const frame = { reservedHeight, showLabel, style };
  return (
    <Suspense fallback={<AdFrame {...frame} />}>
      <Content {...options} frame={frame} />
    </Suspense>
  );
}
