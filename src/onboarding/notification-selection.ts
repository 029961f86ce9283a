import { type CurrentLocationAccess, hasGoodCurrentLocationAccess } from '@/core/location';
import type { SavedLocation } from '@/core/places';
import {
  CURRENT_LOCATION_KEY,
  type LocationKey,
  type NotificationPreferences,
  type NotificationType,
} from '@/notifications';

export type NotificationOnboardingSelection = { warnings: boolean; dailyForecast: boolean };

type Places = {
  access: CurrentLocationAccess;
  savedLocations: SavedLocation[];
  selectedWoeid: number | null;
};

/** The current location if access is granted, else the selected place, else the last saved one. */
function chooseLocation({ access, savedLocations, selectedWoeid }: Places): LocationKey | null {
  if (hasGoodCurrentLocationAccess(access)) return CURRENT_LOCATION_KEY;
  const woeids = savedLocations.map(({ woeid }) => woeid);
  return woeids.find((woeid) => woeid === selectedWoeid) ?? woeids.at(-1) ?? null;
}

/** Enables each type as ticked. A type that already has locations keeps them. */
export function applySelection(
  { warnings, dailyForecast }: NotificationOnboardingSelection,
  { preferences, setTypeEnabled, toggleLocation }: NotificationPreferences,
  places: Places,
) {
  const location = chooseLocation(places);

  function applyTypeSelection(type: NotificationType, isTicked: boolean) {
    setTypeEnabled(type, isTicked);
    const isPlaceMissing = isTicked && preferences[type].locations.length === 0;
    if (isPlaceMissing && location !== null) toggleLocation(type, location);
  }
  applyTypeSelection('severe', warnings);
  applyTypeSelection('daily', dailyForecast);
}
