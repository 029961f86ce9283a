import { useRef, useState } from 'react';
import { type AdSize, AdvertisingView, type AdvertisingViewProps } from '@packages/platform/advertising-view';

/** The native ad view, which takes the size of the ad that it has loaded. */
export function PXAdView({
  requestConfig,
  style,
  onAdLoaded,
  onAdSizeChanged,
  ...props
}: AdvertisingViewProps) {
  const [sizeOverride, setSizeOverride] = useState<Partial<AdSize>>();
  // From the last load: a size change does not say whether the ad is fluid.
  const isFluid = useRef(false);

  function resize({ width, height }: AdSize) {
    if (isFluid.current && requestConfig.fluidHeight === 'container') setSizeOverride(undefined);
    else if (height > 0) setSizeOverride(isFluid.current || width <= 0 ? { height } : { width, height });
  }

  return (
    <AdvertisingView
      {...props}
      requestConfig={withDefaults(requestConfig)}
      style={[style, sizeOverride]}
      onAdLoaded={(ad) => {
        isFluid.current = ad.isFluid === true;
        resize(ad);
        onAdLoaded?.(ad);
      }}
      onAdSizeChanged={(size) => {
        resize(size);
        onAdSizeChanged?.(size);
      }}
    />
  );
}

const withDefaults = (config: AdvertisingViewProps['requestConfig']) =>
  config.loadAdFromRef === undefined ? { ...config, loadAdFromRef: false } : config;
