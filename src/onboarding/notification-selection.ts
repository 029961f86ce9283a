import { type CurrentLocationAccess, hasGoodCurrentLocationAccess } from '@/core/location';
import type { SavedLocation } from '@/core/places';
import {
  CURRENT_LOCATION_KEY,
  type LocationKey,
  type NotificationPreferences,
  type NotificationType,
} from '@/notifications';

/** The kinds of notification that the user has ticked. */
export type NotificationOnboardingSelection = { warnings: boolean; dailyForecast: boolean };

type Places = {
  access: CurrentLocationAccess;
  savedLocations: SavedLocation[];
  selectedWoeid: number | null;
};

/** The place that the first notifications are for: where the user is, or else the one that the forecast shows. */
function chooseLocation({ access, savedLocations, selectedWoeid }: Places): LocationKey | null {
  if (hasGoodCurrentLocationAccess(access)) return CURRENT_LOCATION_KEY;
  const woeids = savedLocations.map(({ woeid }) => woeid);
  return woeids.find((woeid) => woeid === selectedWoeid) ?? woeids.at(-1) ?? null;
}

/** Switches the kinds on or off as ticked. One that has places already keeps them. */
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
