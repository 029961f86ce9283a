import { type PlainTextKey, useTranslation } from '@/i18n';
import { Button, type IconName, Text, VStack } from '@packages/design-system';
import { CardTitle } from './card-title';
import { WeatherCard } from './weather-card';

type WeatherCardMessageProps = {
  iconName: IconName;
  titleKey: PlainTextKey;
  messageKey: PlainTextKey;
  /** Given for the error state, absent for the empty state. */
  onRetry?: () => void;
};

/** A card's error or empty state. */
export function WeatherCardMessage({ iconName, titleKey, messageKey, onRetry }: WeatherCardMessageProps) {
  const { t } = useTranslation();
  return (
    <WeatherCard>
      <VStack gap="1.5">
        <CardTitle iconName={iconName}>{t(titleKey)}</CardTitle>
        <VStack gap="1.5" alignItems="center">
          <Text variant={onRetry ? 'body1' : 'label2'} color="primary" textAlign="center">
            {t(messageKey)}
          </Text>
          {onRetry && (
            <Button variant="secondary" size="sm" startIcon="Refresh" onPress={onRetry}>
              {t('forecast.retry')}
            </Button>
          )}
        </VStack>
      </VStack>
    </WeatherCard>
  );
}
