import { config } from '@/core/config';
import {
  getVersionedStoragePayload,
  setVersionedStoragePayload,
  type VersionedStoragePayload,
} from '@/core/storage/versioned-payload';
import { onePerPlace, type SavedLocation } from './saved-location-list';

export type PersistedSavedLocationsPayload = VersionedStoragePayload & { savedLocations: unknown[] };

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

export const isPersistedSavedLocationsPayload = (value: unknown): value is PersistedSavedLocationsPayload =>
  isObject(value) && 'savedLocations' in value && Array.isArray(value.savedLocations);

const textOrNothing = (value: unknown) => (typeof value === 'string' ? value : undefined);
const numberOrNothing = (value: unknown) => (Number.isFinite(value) ? (value as number) : undefined);

type Entry = { [Member in keyof SavedLocation]?: unknown };

const isPlace = (entry: unknown): entry is Entry & { woeid: number } =>
  isObject(entry) && 'woeid' in entry && Number.isInteger(entry.woeid) && (entry.woeid as number) >= 1;

/** Gives every member its type, in the order in which the record has them. */
const toSavedLocation = (entry: Entry & { woeid: number }): SavedLocation => ({
  centroidLatitude: numberOrNothing(entry.centroidLatitude),
  centroidLongitude: numberOrNothing(entry.centroidLongitude),
  woeid: entry.woeid,
  name: textOrNothing(entry.name) ?? '',
  displayName: textOrNothing(entry.displayName),
  contextLabel: textOrNothing(entry.contextLabel) ?? '',
});

/** The places of a stored record. An entry without a usable identifier costs that entry only. */
export const parseSavedLocationsFromPayload = (
  payload: PersistedSavedLocationsPayload | null,
): SavedLocation[] => onePerPlace((payload?.savedLocations ?? []).filter(isPlace).map(toSavedLocation));

/** Also for code that runs where no holder exists. Fails when the store cannot be read. */
export const readPersistedSavedLocations = async (): Promise<SavedLocation[]> =>
  parseSavedLocationsFromPayload(
    await getVersionedStoragePayload({
      key: config.savedLocationsStorageKey,
      expectedVersion: config.locationsStorageVersion,
      isPayload: isPersistedSavedLocationsPayload,
    }),
  );

export function writePersistedSavedLocations(locations: SavedLocation[]): Promise<void> {
  const payload: PersistedSavedLocationsPayload = {
    version: config.locationsStorageVersion,
    savedLocations: locations.map(toSavedLocation),
  };
  return setVersionedStoragePayload(config.savedLocationsStorageKey, payload);
}
