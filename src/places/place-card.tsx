import { useTranslation } from '@/i18n';
import {
  Box,
  HStack,
  Icon,
  isLargeTextLayout,
  Pressable,
  SkeletonGroup,
  Text,
  useFontScale,
  VStack,
} from '@design-system';
import {
  PlaceCardConditionSkeleton,
  PlaceCardNameSkeleton,
  PlaceCardTemperatureSkeleton,
  PlaceCardWeatherIconSkeleton,
} from './place-card-skeletons';
import { PlaceWeatherIcon } from './place-weather-icon';
import type { CurrentCondition } from './use-current-condition';

type PlaceCardProps = {
  name: string;
  /** What places the name, such as its state and country. */
  subtitle?: string;
  isNameLoading?: boolean;
  isCurrentLocation?: boolean;
  weather: CurrentCondition;
  onPress: () => void;
  onLongPress?: () => void;
};

/** One place in the list, with its weather at the moment. */
export function PlaceCard(props: PlaceCardProps) {
  const { name, isNameLoading, weather, onPress, onLongPress } = props;
  const { t } = useTranslation();
  const { condition, temperature } = weather;
  const label =
    condition || temperature
      ? t('places.placeCardAccessibilityLabel', { name, condition, temperature })
      : t('places.placeCardAccessibilityLabelNoWeather', { name });

  const row = <PlaceCardRow {...props} />;
  return (
    <Pressable
      onPress={onPress}
      onLongPress={onLongPress}
      spacingHorizontal="6"
      spacingVertical="2"
      borderRadius="xs"
      minHeight={64}
      justifyContent="center"
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={t('places.placeCardAccessibilityHint')}
    >
      {isNameLoading || weather.isLoading ? <SkeletonGroup>{row}</SkeletonGroup> : row}
    </Pressable>
  );
}

function PlaceCardRow({ name, subtitle, isNameLoading, isCurrentLocation, weather }: PlaceCardProps) {
  const { t } = useTranslation();
  return (
    <HStack gap="3" alignItems="center">
      <WeatherIcon {...weather} />
      <VStack flex="1" justifyContent="center">
        {isNameLoading ? (
          <>
            <PlaceCardNameSkeleton isCurrentLocation={isCurrentLocation} />
            <PlaceCardConditionSkeleton />
          </>
        ) : (
          <>
            <NameLine name={name} isCurrentLocation={isCurrentLocation} />
            {subtitle ? (
              <Text variant="label2" color="secondary" numberOfLines={2}>
                {subtitle}
              </Text>
            ) : null}
          </>
        )}
      </VStack>
      {weather.isLoading ? (
        <PlaceCardTemperatureSkeleton />
      ) : weather.temperature ? (
        <Text variant="label1">{t('common.temperatureValue', { value: weather.temperature })}</Text>
      ) : null}
    </HStack>
  );
}

function WeatherIcon({ isLoading, conditionIconName }: CurrentCondition) {
  if (isLoading) return <PlaceCardWeatherIconSkeleton />;
  if (!conditionIconName) return <Box width={32} height={32} />;
  return <PlaceWeatherIcon name={conditionIconName} />;
}

function NameLine({ name, isCurrentLocation }: Pick<PlaceCardProps, 'name' | 'isCurrentLocation'>) {
  const { fontScale, contentSizeCategory } = useFontScale();
  return (
    <HStack gap="1" alignItems="center">
      <Text
        variant="label2"
        flexShrink="1"
        numberOfLines={isLargeTextLayout(contentSizeCategory, fontScale) ? 2 : 1}
      >
        {name}
      </Text>
      {isCurrentLocation && <Icon name="Location" variant="fill" size="xs" color="info" aria-hidden />}
    </HStack>
  );
}
