import { useTranslation } from '@/i18n';
import { HStack, Icon, Text, VStack } from '@design-system';
import { ConditionDetailsTrigger, WeatherCardMessage } from '../card-frame';

type AirQualityHeaderProps = { title: string; descriptionText: string; onPress?: () => void };

/** How good the air is, in a word and in a sentence. */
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
        <HStack gap="1.5" alignItems="center">
          <Icon name="AirQuality" variant="fill" size="sm" color="secondary" aria-hidden />
          <Text variant="label2/emphasized" color="secondary" accessibilityRole="header" flexShrink="1">
            {title}
          </Text>
        </HStack>
      </ConditionDetailsTrigger>
      {descriptionText && <Text variant="body1">{descriptionText}</Text>}
    </VStack>
  );
}

type AirQualitySourceProps = { partner: string | null | undefined; variant: 'caption1' | 'legal1' };

/** Names who measured the air. */
export function AirQualitySource({ partner, variant }: AirQualitySourceProps) {
  const { t } = useTranslation();
  if (!partner) return null;
  return (
    <Text variant={variant} color="muted">
      {t('forecast.airQuality.aqiSourceAttribution', { partner })}
    </Text>
  );
}

/** Stands in for the card: with a retry after a failure, without one where nobody measures the air. */
export const AirQualityMessage = ({ onRetry }: { onRetry?: () => void }) => (
  <WeatherCardMessage
    iconName="AirQuality"
    titleKey="forecast.airQuality.defaultTitle"
    messageKey={onRetry ? 'forecast.airQuality.error' : 'forecast.airQuality.empty'}
    onRetry={onRetry}
  />
);
