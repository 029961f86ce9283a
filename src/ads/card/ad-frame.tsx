import type { PropsWithChildren } from 'react';
import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { Box, Text, VStack } from '@packages/design-system';

export type AdFrameOptions = {
  /** The minimum height of the ad area, kept free while nothing has loaded. */
  reservedHeight: number;
  showLabel: boolean;
  style?: StyleProp<ViewStyle>;
};

type AdFrameProps = PropsWithChildren<AdFrameOptions & Pick<ViewProps, 'onLayout'>>;

/** The label over the ad, or over the room reserved for it. */
export function AdFrame({ reservedHeight, showLabel, style, onLayout, children }: AdFrameProps) {
  const { t } = useTranslation();
  return (
    <VStack testID="weather-ad-card" alignItems="center" gap="1" style={style} onLayout={onLayout}>
      {showLabel && (
        <Text variant="caption2/emphasized" color="secondary">
          {t('ads.label')}
        </Text>
      )}
      {children || <Box height={reservedHeight} />}
    </VStack>
  );
}
