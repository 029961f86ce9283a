import { type PlainTextKey, useTranslation } from '@/i18n';
import { Button, HStack, Icon, type IconName, Text, VStack } from '@design-system';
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
        <HStack gap="1.5" alignItems="center">
          <Icon name={iconName} size="sm" variant="fill" color="secondary" aria-hidden />
          <Text variant="label2/emphasized" color="secondary" accessibilityRole="header">
            {t(titleKey)}
          </Text>
        </HStack>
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
