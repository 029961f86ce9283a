import { useWeatherLocation } from '@/core/location';
import type { SavedLocation } from '@/core/places';
import { useTranslation } from '@/i18n';
import { PlaceCard } from './place-card';
import { summarizeConditions, useCurrentCondition, useLocationConditionQuery } from './use-current-condition';

type SavedLocationCardProps = {
  result: SavedLocation;
  onPress: (place: SavedLocation) => void;
  onLongPress: () => void;
};

export function SavedLocationCard({ result, onPress, onLongPress }: SavedLocationCardProps) {
  const { woeid, name, contextLabel, centroidLatitude: latitude, centroidLongitude: longitude } = result;
  const hasCoordinates = latitude !== undefined && longitude !== undefined;
  const { isLoading, ...weather } = useCurrentCondition({
    woeid,
    coordinates: hasCoordinates ? { latitude, longitude } : undefined,
  });
  return (
    <PlaceCard
      place={{ name, subtitle: contextLabel, ...weather }}
      // A place saved without a name gets one from its first forecast response.
      isNameLoading={!name}
      isWeatherLoading={isLoading}
      onPress={() => onPress(result)}
      onLongPress={onLongPress}
    />
  );
}

/** The card of the current location. */
export function StarterPackCard({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { location: position } = useWeatherLocation();
  const { data, loading } = useLocationConditionQuery({ coordinates: position?.coords });
  const { location, conditions } = data?.zarvoWeatherData ?? {};
  const { isLoading, ...weather } = summarizeConditions(conditions, loading);
  return (
    <PlaceCard
      place={{
        name: location?.name || t('places.currentLocationLabel'),
        subtitle: location?.contextLabel ?? '',
        isCurrentLocation: true,
        ...weather,
      }}
      isNameLoading={loading}
      isWeatherLoading={isLoading}
      onPress={onPress}
      // Without a handler, Pressable treats a long press as a press.
      onLongPress={() => {}}
    />
  );
}
