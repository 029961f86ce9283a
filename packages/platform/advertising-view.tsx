import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { View, type ViewProps } from 'react-native';
import { getPhoneSetup, onPhoneAction, logNativeCall } from './browser-phone';
import { SampleAd } from './stand-ins/sample-ad';

export type AdSize = { width: number; height: number };
export type LoadedAd = AdSize & { adRef?: string; isFluid?: boolean };
export type FailedAd = { error: string; adUnitPath: string };

/** Width and height in points. A pair of small numbers, such as [3, 2], is an aspect ratio. */
export type AdSizePair = readonly [width: number, height: number];

export type AdRequestConfig = {
  adUnitPath?: string;
  uniqueId?: string;
  adSizes?: readonly AdSizePair[];
  darkMode?: boolean;
  loadAdFromRef?: boolean;
  /** "container": the container decides the height of a fluid ad. */
  fluidHeight?: string;
} & Record<string, unknown>;

export type AdEventHandlers = {
  onAdLoaded?: (ad: LoadedAd) => void;
  onAdSizeChanged?: (size: AdSize) => void;
  onAdFailed?: (failure: FailedAd) => void;
  onAdImpression?: () => void;
  onAdClicked?: () => void;
  onAdClosed?: (payload: unknown) => void;
  onCreativeMessage?: (payload: unknown) => void;
  onCreativeMessageFailed?: (payload: unknown) => void;
};

export type AdvertisingViewProps = ViewProps & AdEventHandlers & { requestConfig: AdRequestConfig };

declare module './browser-phone' {
  interface PhoneSetup {
    /** The response to an ad request, "load" by default. A change also settles a request that stayed silent. */
    advertisements?: 'load' | 'fail' | 'stay silent';
    /** The size of the ad, by default the first fixed size requested. Changing it resizes a loaded ad. */
    advertisementSize?: AdSize;
  }
}

let loadCount = 0;

function chooseSize({ adSizes }: AdRequestConfig): AdSize {
  const [width, height] = adSizes?.find((size) => size[1] >= 10) ?? [300, 250];
  return getPhoneSetup().advertisementSize ?? { width, height };
}

/** Requests one ad when it mounts. */
export function AdvertisingView({
  requestConfig,
  onAdLoaded,
  onAdSizeChanged,
  onAdFailed,
  onAdImpression,
  onAdClicked,
  onAdClosed: _closed,
  onCreativeMessage: _message,
  onCreativeMessageFailed: _messageFailed,
  ...viewProps
}: AdvertisingViewProps): ReactNode {
  const [size, setSize] = useState<AdSize>();

  const request = useEffectEvent(() => logNativeCall('advertising', 'requestAd', requestConfig));
  /** Returns whether the request has its response now. */
  const respond = useEffectEvent(() => {
    const outcome = getPhoneSetup().advertisements ?? 'load';
    if (outcome === 'fail') onAdFailed?.({ error: 'No fill', adUnitPath: requestConfig.adUnitPath ?? '' });
    if (outcome === 'load') {
      const loaded = chooseSize(requestConfig);
      loadCount += 1;
      setSize(loaded);
      onAdLoaded?.({ adRef: `ad-${loadCount}`, ...loaded, isFluid: false });
      onAdImpression?.();
    }
    return outcome !== 'stay silent';
  });
  const resize = useEffectEvent((next: AdSize) => {
    if (!size) return;
    setSize(next);
    onAdSizeChanged?.(next);
  });

  useEffect(() => {
    let hasResponded = false;
    const respondOnce = () => void (hasResponded ||= respond());
    request();
    const timer = setTimeout(respondOnce);
    const stopListening = onPhoneAction('change', ({ advertisements, advertisementSize }) => {
      if (advertisementSize) resize(advertisementSize);
      if (advertisements) respondOnce();
    });
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, []);

  return (
    <View {...viewProps}>
      {size && (
        <SampleAd {...size} isDark={requestConfig.darkMode ?? false} onPress={() => onAdClicked?.()} />
      )}
    </View>
  );
}
