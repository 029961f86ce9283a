import { config } from '@/core/config';
import { storedRecord, type VersionedStoragePayload } from '@/core/storage/versioned-payload';
import { isRecord } from '@platform/is-record';
import { onePerPlace, type SavedLocation } from './saved-location-list';

export type PersistedSavedLocationsPayload = VersionedStoragePayload & { savedLocations: unknown[] };

export const isPersistedSavedLocationsPayload = (value: unknown): value is PersistedSavedLocationsPayload =>
  isRecord(value) && Array.isArray(value.savedLocations);

const textOrNothing = (value: unknown) => (typeof value === 'string' ? value : undefined);
const numberOrNothing = (value: unknown) => (Number.isFinite(value) ? (value as number) : undefined);

type Entry = { [Member in keyof SavedLocation]?: unknown };

const isPlace = (entry: unknown): entry is Entry & { woeid: number } =>
  isRecord(entry) && Number.isInteger(entry.woeid) && (entry.woeid as number) >= 1;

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

const record = storedRecord<PersistedSavedLocationsPayload>({
  key: config.savedLocationsStorageKey,
  version: config.locationsStorageVersion,
  hasValidFields: isPersistedSavedLocationsPayload,
});

/** Link intake calls it without a provider. Rejects when storage cannot be read. */
export const readPersistedSavedLocations = async (): Promise<SavedLocation[]> =>
  parseSavedLocationsFromPayload(await record.read());

export const writePersistedSavedLocations = (locations: SavedLocation[]): Promise<void> =>
  record.write({ savedLocations: locations.map(toSavedLocation) });
