/*
 * Shows the native privacy banner where the `Privacy` module exists, and otherwise renders nothing
 * and reports it as unavailable.
 */
import { requireNativeView, requireOptionalNativeModule } from 'expo';
import { useEffect, useEffectEvent } from 'react';
import type { NativeSyntheticEvent } from 'react-native';
import type { PrivacyBannerViewProps } from './privacy-banner-view';

type NativeProps = Omit<PrivacyBannerViewProps, 'onHeightChange'> & {
  onHeightChange: (event: NativeSyntheticEvent<{ height: number; seq?: number }>) => void;
};

/**
 * Decided once at load, so the view is not required when its module is absent.
 */
const NativeBanner = requireOptionalNativeModule('Privacy')
  ? requireNativeView<NativeProps>('Privacy', 'PrivacyBannerView')
  : null;

export function PrivacyBannerView({ onHeightChange, ...props }: PrivacyBannerViewProps) {
  // Lets the effect run just on mount and still call the latest `onUnavailable`.
  const reportUnavailable = useEffectEvent(props.onUnavailable);
  useEffect(() => {
    if (!NativeBanner) reportUnavailable();
  }, []);

  return (
    NativeBanner && (
      <NativeBanner {...props} onHeightChange={({ nativeEvent }) => onHeightChange(nativeEvent)} />
    )
  );
}
