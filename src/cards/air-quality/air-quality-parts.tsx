import { useTranslation } from '@/i18n';
import { Text, VStack } from '@design-system';
import { CardTitle, ConditionDetailsTrigger, WeatherCardMessage } from '../card-frame';

type AirQualityHeaderProps = { title: string; descriptionText?: string | null; onPress?: () => void };

export function AirQualityHeader({ title, descriptionText, onPress }: AirQualityHeaderProps) {
  const { t } = useTranslation();
  const label = t('conditions.details.types.airQuality');
  return (
    <VStack gap="1.5">
      <ConditionDetailsTrigger
        conditionLabel={label}
        contentAccessibilityLabel={title === label ? label : `${label}, ${title}`}
        onPress={onPress}
      >
        <CardTitle iconName="AirQuality">{title}</CardTitle>
      </ConditionDetailsTrigger>
      {descriptionText && <Text variant="body1">{descriptionText}</Text>}
    </VStack>
  );
}

type AirQualityAttributionProps = { text?: string; variant: 'caption1' | 'legal1' };

export const AirQualityAttribution = ({ text, variant }: AirQualityAttributionProps) =>
  text && (
    <Text variant={variant} color="muted">
      {text}
    </Text>
  );

/** The error state with `onRetry`, the empty state without. */
export const AirQualityMessage = ({ onRetry }: { onRetry?: () => void }) => (
  <WeatherCardMessage
    iconName="AirQuality"
    titleKey="forecast.airQuality.defaultTitle"
    messageKey={onRetry ? 'forecast.airQuality.error' : 'forecast.airQuality.empty'}
    onRetry={onRetry}
  />
);
