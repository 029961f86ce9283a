import { useTranslation } from '@/i18n';
import {
  Box,
  HStack,
  Icon,
  Pressable,
  SkeletonGroup,
  Text,
  useIsLargeTextLayout,
  VStack,
} from '@packages/design-system';
import {
  PlaceCardConditionSkeleton,
  PlaceCardNameSkeleton,
  PlaceCardTemperatureSkeleton,
  PlaceCardWeatherIconSkeleton,
} from './place-card-skeletons';
import { PlaceWeatherIcon } from './place-weather-icon';

export type PlaceCardData = {
  name: string;
  /** The context label, such as state and country. */
  subtitle?: string;
  isCurrentLocation?: boolean;
  /** Only part of the accessibility label, never displayed. */
  condition?: string;
  conditionIconName?: string;
  /** Without the degree sign. Empty while unknown. */
  temperature: string;
};

type PlaceCardProps = {
  place: PlaceCardData;
  isNameLoading?: boolean;
  isWeatherLoading?: boolean;
  onPress: () => void;
  onLongPress?: () => void;
};

export function PlaceCard(props: PlaceCardProps) {
  const { place, isNameLoading, isWeatherLoading, onPress, onLongPress } = props;
  const { t } = useTranslation();
  const { name, condition = '', temperature } = place;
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
      {isNameLoading || isWeatherLoading ? <SkeletonGroup>{row}</SkeletonGroup> : row}
    </Pressable>
  );
}

function PlaceCardRow({ place, isNameLoading, isWeatherLoading }: PlaceCardProps) {
  const { name, subtitle, isCurrentLocation, conditionIconName, temperature } = place;
  const { t } = useTranslation();
  return (
    <HStack gap="3" alignItems="center">
      {isWeatherLoading ? <PlaceCardWeatherIconSkeleton /> : <WeatherIcon name={conditionIconName} />}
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
      {isWeatherLoading ? (
        <PlaceCardTemperatureSkeleton />
      ) : temperature ? (
        <Text variant="label1">{t('common.temperatureValue', { value: temperature })}</Text>
      ) : null}
    </HStack>
  );
}

function WeatherIcon({ name }: { name?: string }) {
  return name ? <PlaceWeatherIcon name={name} /> : <Box width={32} height={32} />;
}

function NameLine({ name, isCurrentLocation }: Pick<PlaceCardData, 'name' | 'isCurrentLocation'>) {
  const numberOfLines = useIsLargeTextLayout() ? 2 : 1;
  return (
    <HStack gap="1" alignItems="center">
      <Text variant="label2" flexShrink="1" numberOfLines={numberOfLines}>
        {name}
      </Text>
      {isCurrentLocation && <Icon name="Location" variant="fill" size="xs" color="info" aria-hidden />}
    </HStack>
  );
}
