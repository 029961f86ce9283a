import { requireNativeView, requireOptionalNativeModule } from 'expo';
import { useEffect } from 'react';
import type { NativeSyntheticEvent } from 'react-native';
import type { PrivacyBannerViewProps } from './privacy-banner-view';

type NativeProps = Omit<PrivacyBannerViewProps, 'onHeightChange'> & {
  onHeightChange: (event: NativeSyntheticEvent<{ height: number; seq?: number }>) => void;
};

const NativeBanner = requireOptionalNativeModule('Privacy')
  ? requireNativeView<NativeProps>('Privacy', 'PrivacyBannerView')
  : null;

export function PrivacyBannerView({ onHeightChange, ...props }: PrivacyBannerViewProps) {
  const { onUnavailable } = props;
  useEffect(() => {
    if (!NativeBanner) onUnavailable();
    // Said once: the native view does not come later.
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);

  return (
    NativeBanner && (
      <NativeBanner {...props} onHeightChange={({ nativeEvent }) => onHeightChange(nativeEvent)} />
    )
  );
}
