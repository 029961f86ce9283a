/*
 * Reads and writes the saved places as one versioned record. Both directions pass a place through
 * the same coercion, so a malformed field becomes undefined or empty text and the place itself
 * survives. A record of another shape or version reads as an empty list, whereas a storage failure
 * rejects, and the provider relies on that difference to avoid overwriting places it could not
 * load.
 */
import { config } from '@/core/config';
import { storedRecord, type VersionedStoragePayload } from '@/core/storage/versioned-payload';
import { isRecord } from '@packages/platform/is-record';
import { uniqueByWoeid, type SavedLocation } from './saved-location-list';

/**
 * The entries stay `unknown` because the type test proves only that there is an array; each one is
 * checked during parsing.
 */
export type PersistedSavedLocationsPayload = VersionedStoragePayload & { savedLocations: unknown[] };

export const isPersistedSavedLocationsPayload = (value: unknown): value is PersistedSavedLocationsPayload =>
  isRecord(value) && Array.isArray(value.savedLocations);

const asString = (value: unknown) => (typeof value === 'string' ? value : undefined);
/**
 * `Number.isFinite` converts nothing, so the text "48.8" gives undefined, as do null and NaN.
 */
const asFiniteNumber = (value: unknown) => (Number.isFinite(value) ? (value as number) : undefined);

type Entry = { [Member in keyof SavedLocation]?: unknown };

/**
 * Accepts 1 and 44418, but not 0, 1.5 or the text "12".
 */
const isPlace = (entry: unknown): entry is Entry & { woeid: number } =>
  isRecord(entry) && Number.isInteger(entry.woeid) && (entry.woeid as number) >= 1;

/** Coerces every field. The key order is that of the stored JSON. */
const toSavedLocation = (entry: Entry & { woeid: number }): SavedLocation => ({
  centroidLatitude: asFiniteNumber(entry.centroidLatitude),
  centroidLongitude: asFiniteNumber(entry.centroidLongitude),
  woeid: entry.woeid,
  name: asString(entry.name) ?? '',
  displayName: asString(entry.displayName),
  contextLabel: asString(entry.contextLabel) ?? '',
});

/** Entries without a valid identifier are dropped; the others are kept. */
export const parseSavedLocationsFromPayload = (
  payload: PersistedSavedLocationsPayload | null,
): SavedLocation[] => uniqueByWoeid((payload?.savedLocations ?? []).filter(isPlace).map(toSavedLocation));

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
