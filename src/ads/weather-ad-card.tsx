import type { StyleProp, ViewStyle } from 'react-native';
import { useHasBeenForegrounded, useModulePositionLayout } from '@/analytics';
import { useAdsEnabled } from '@/core/features';
import { useTranslation } from '@/i18n';
import { Box, Text, VStack } from '@design-system';
import type { AdSize } from '@platform/advertising-view';
import { GAM_UNIT_ANDROID } from './ad-config';
import { useAdsStatus } from './ads-provider';
import { adSlot } from './card/ad-events';
import { type AdRequestOptions, useRequestConfig } from './card/use-request-config';
import { useRequestCycle } from './card/use-request-cycle';
import { PXAdView } from './sdk/px-ad-view';

type WeatherAdCardProps = Pick<AdRequestOptions, 'uniqueId' | 'screenName'> &
  Partial<AdRequestOptions> & {
    /** The minimum height of the ad area, kept free while nothing has loaded. */
    reservedHeight?: number;
    showLabel?: boolean;
    style?: StyleProp<ViewStyle>;
    /** Called for each loaded ad and each change of its size. */
    onAdSize?: (size: AdSize) => void;
    /** Whether the caller allows a request now. */
    active?: boolean;
  };

/** An ad slot. It keeps its room while it waits, and takes none when ads are off or have failed. */
export function WeatherAdCard(props: WeatherAdCardProps) {
  return useAdsEnabled() ? <WeatherAdCardContent {...props} /> : null;
}

function WeatherAdCardContent({
  uniqueId,
  screenName,
  adUnit = GAM_UNIT_ANDROID,
  adSizes,
  adaptiveBanner = false,
  reservedHeight = 250,
  showLabel = true,
  style,
  onAdSize,
  active = true,
}: WeatherAdCardProps) {
  const { t } = useTranslation();
  const status = useAdsStatus();
  const hasBeenForegrounded = useHasBeenForegrounded();
  const isLive = active && status === 'ready' && hasBeenForegrounded;
  const requestConfig = useRequestConfig({ uniqueId, screenName, adUnit, adSizes, adaptiveBanner });
  const { cycleKey, hasFailed, handlers } = useRequestCycle({ uniqueId, adUnit, adSizes, isLive, onAdSize });
  const isShown = !hasFailed && status !== 'failed';
  const onLayout = useModulePositionLayout(adSlot(uniqueId, adUnit).moduleName, isShown);

  if (!isShown) return null;
  return (
    <VStack testID="weather-ad-card" alignItems="center" gap="1" style={style} onLayout={onLayout}>
      {showLabel && (
        <Text variant="caption2/emphasized" color="secondary">
          {t('ads.label')}
        </Text>
      )}
      {isLive ? (
        <PXAdView
          // A new cycle needs a new view: each requests once.
          key={cycleKey}
          testID="weather-ad-view"
          requestConfig={requestConfig}
          style={{ width: '100%', minHeight: reservedHeight }}
          {...handlers}
        />
      ) : (
        <Box height={reservedHeight} />
      )}
    </VStack>
  );
}
