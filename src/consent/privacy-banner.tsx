import { useEffect, useEffectEvent, useRef, useState } from 'react';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { PrivacyBannerView } from '@packages/platform/privacy-banner-view';

type PrivacyBannerProps = {
  /** Reserved above the banner, only while one shows. */
  topInset?: number;
  onVisibilityChange?: (isVisible: boolean) => void;
  onDismiss?: () => void;
};

/** Makes room for the privacy package's banner, which decides by itself whether it shows and how tall it is. */
export function PrivacyBanner({ topInset = 0, onVisibilityChange, onDismiss }: PrivacyBannerProps) {
  const [bannerHeight, setBannerHeight] = useState(0);
  // Refs: several native events can arrive before the next render.
  const wasVisible = useRef(false);
  const lastSeq = useRef(0);

  function applyHeight(height: number) {
    const isVisible = height > 0;
    setBannerHeight(isVisible ? height : 0);
    if (isVisible === wasVisible.current) return;
    wasVisible.current = isVisible;
    onVisibilityChange?.(isVisible);
  }

  // The notice can be switched off remotely while it shows.
  const hide = useEffectEvent(() => applyHeight(0));
  useEffect(() => () => hide(), []);

  const inset = bannerHeight > 0 ? topInset : 0;
  const reservedHeight = bannerHeight + inset;
  const heightStyle = useAnimatedStyle(() => ({ height: withTiming(reservedHeight) }), [reservedHeight]);

  return (
    <Animated.View testID="privacy-banner" pointerEvents="box-none" style={[stripStyle, heightStyle]}>
      <PrivacyBannerView
        style={{ position: 'absolute', left: 0, right: 0, top: inset, height: bannerHeight }}
        onHeightChange={({ height, seq }) => {
          if (typeof seq === 'number') {
            if (seq <= lastSeq.current) return;
            lastSeq.current = seq;
          }
          applyHeight(height);
        }}
        onDismiss={() => {
          applyHeight(0);
          onDismiss?.();
        }}
        onUnavailable={() => applyHeight(0)}
      />
    </Animated.View>
  );
}

// Black in both themes: the status bar lies over the inset, and its icons are light on the forecast.
const stripStyle = { width: '100%', overflow: 'hidden', backgroundColor: 'black' } as const;
