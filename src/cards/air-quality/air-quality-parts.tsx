import type { PropsWithChildren } from 'react';
import { useTranslation } from '@/i18n';
import { Text, VStack } from '@packages/design-system';
import { CardTitle, WeatherCard, WeatherCardMessage } from '../card-frame';

type AirQualityFrameProps = PropsWithChildren<{
  title: string;
  descriptionText?: string | null;
  attributionText?: string;
  attributionVariant: 'caption1' | 'legal1';
  onPress?: () => void;
}>;

/** The card around the score. */
export function AirQualityFrame({
  title,
  descriptionText,
  attributionText,
  attributionVariant,
  onPress,
  children,
}: AirQualityFrameProps) {
  const { t } = useTranslation();
  const label = t('conditions.details.types.airQuality');
  const trigger = {
    conditionLabel: label,
    contentAccessibilityLabel: title === label ? label : `${label}, ${title}`,
    children: <CardTitle iconName="AirQuality">{title}</CardTitle>,
  };
  return (
    <WeatherCard onPress={onPress} trigger={trigger}>
      {(heading) => (
        <VStack gap="4">
          <VStack gap="1.5">
            {heading}
            {descriptionText && <Text variant="body1">{descriptionText}</Text>}
          </VStack>
          {children}
          {attributionText && (
            <Text variant={attributionVariant} color="muted">
              {attributionText}
            </Text>
          )}
        </VStack>
      )}
    </WeatherCard>
  );
}

/** The error state with `onRetry`, the empty state without. */
export const AirQualityMessage = ({ onRetry }: { onRetry?: () => void }) => (
  <WeatherCardMessage
    iconName="AirQuality"
    titleKey="forecast.airQuality.defaultTitle"
    messageKey={onRetry ? 'forecast.airQuality.error' : 'forecast.airQuality.empty'}
    onRetry={onRetry}
  />
);
