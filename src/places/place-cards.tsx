import type { Coordinates } from '@/core/location';
import type { SavedLocation } from '@/core/places';
import { useTranslation } from '@/i18n';
import { PlaceCard } from './place-card';
import { useCurrentCondition } from './use-current-condition';

type SavedLocationCardProps = { place: SavedLocation; onPress: () => void; onLongPress: () => void };

export function SavedLocationCard({ place, onPress, onLongPress }: SavedLocationCardProps) {
  const { woeid, name, contextLabel, centroidLatitude: latitude, centroidLongitude: longitude } = place;
  const isLocated = latitude !== undefined && longitude !== undefined;
  const { weather } = useCurrentCondition({
    woeid,
    coordinates: isLocated ? { latitude, longitude } : undefined,
  });
  return (
    <PlaceCard
      name={name}
      subtitle={contextLabel}
      // The forecast soon fills in a name that is missing.
      isNameLoading={!name}
      weather={weather}
      onPress={onPress}
      onLongPress={onLongPress}
    />
  );
}

type StarterPackCardProps = { coordinates: Coordinates; onPress: () => void };

export function StarterPackCard({ coordinates, onPress }: StarterPackCardProps) {
  const { t } = useTranslation();
  const { location, isLocationLoading, weather } = useCurrentCondition({ coordinates });
  return (
    <PlaceCard
      isCurrentLocation
      name={location?.name || t('places.currentLocationLabel')}
      subtitle={location?.contextLabel ?? ''}
      isNameLoading={isLocationLoading}
      weather={weather}
      onPress={onPress}
      // Without a handler, Pressable treats a long press as a press.
      onLongPress={() => {}}
    />
  );
}
