import { useEffect } from 'react';
import { Pressable, type StyleProp, Text, type ViewStyle } from 'react-native';
import { getPhoneSetup } from './browser-phone';

export type AdSize = { width: number; height: number };
export type LoadedAd = AdSize & { adRef: string; isFluid?: boolean };
export type FailedAd = { error: string; adUnitPath: string };

export type AdvertisingViewProps = {
  requestConfig: { adUnitPath?: string; adSizes?: [number, number][] } & Record<string, unknown>;
  style?: StyleProp<ViewStyle>;
  onAdLoaded?: (ad: LoadedAd) => void;
  onAdSizeChanged?: (size: AdSize) => void;
  onAdFailed?: (failure: FailedAd) => void;
  onAdImpression?: () => void;
  onAdClicked?: () => void;
  onAdClosed?: () => void;
  onCreativeMessage?: () => void;
  onCreativeMessageFailed?: () => void;
};

declare module './browser-phone' {
  interface PhoneSetup {
    /** What becomes of a request for an advertisement. By default one is drawn. */
    advertisements?: 'load' | 'fail' | 'stay silent';
  }
}

/** One advertisement. */
export function AdvertisingView(props: AdvertisingViewProps) {
  const { requestConfig, style, onAdLoaded, onAdFailed, onAdImpression, onAdClicked } = props;
  const { adUnitPath = '', adSizes = [] } = requestConfig;
  const outcome = getPhoneSetup().advertisements ?? 'load';
  // Small numbers are an aspect ratio, not a size.
  const [width, height] = adSizes.find((size) => size[1] > 20) ?? [300, 250];

  useEffect(() => {
    if (outcome === 'fail') onAdFailed?.({ error: 'No advertisement', adUnitPath });
    if (outcome !== 'load') return;
    onAdLoaded?.({ adRef: `browser:${adUnitPath}`, width, height });
    onAdImpression?.();
    // One request for each unit, whatever handlers come with a later drawing.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [outcome, adUnitPath]);

  if (outcome !== 'load') return null;
  return (
    <Pressable
      role="link"
      onPress={onAdClicked}
      style={[
        { width, height, alignItems: 'center', justifyContent: 'center', backgroundColor: '#dfe7f3' },
        style,
      ]}
    >
      <Text style={{ color: '#33445c', fontSize: 14 }}>Advertisement</Text>
    </Pressable>
  );
}
