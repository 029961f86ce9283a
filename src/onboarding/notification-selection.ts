import { type CurrentLocationAccess, hasGoodCurrentLocationAccess } from '@/core/location';
import type { SavedLocation } from '@/core/places';
import { CURRENT_LOCATION_KEY, type LocationKey, type NotificationPreferences } from '@/notifications';

/** The kinds of notification that the user has ticked. */
export type NotificationSelection = { severe: boolean; daily: boolean };

type Places = {
  access: CurrentLocationAccess;
  savedLocations: SavedLocation[];
  selectedWoeid: number | null;
};

/** The place that the first notifications are for: where the user is, or else the one that the forecast shows. */
export function chooseLocation({ access, savedLocations, selectedWoeid }: Places): LocationKey | null {
  if (hasGoodCurrentLocationAccess(access)) return CURRENT_LOCATION_KEY;
  const woeids = savedLocations.map(({ woeid }) => woeid);
  return woeids.find((woeid) => woeid === selectedWoeid) ?? woeids.at(-1) ?? null;
}

/** Switches the kinds on or off as ticked. One that has places already keeps them. */
export function applySelection(
  selection: NotificationSelection,
  { preferences, setTypeEnabled, toggleLocation }: NotificationPreferences,
  places: Places,
) {
  const location = chooseLocation(places);
  for (const type of ['severe', 'daily'] as const) {
    setTypeEnabled(type, selection[type]);
    const isPlaceMissing = selection[type] && preferences[type].locations.length === 0;
    if (isPlaceMissing && location !== null) toggleLocation(type, location);
  }
}
