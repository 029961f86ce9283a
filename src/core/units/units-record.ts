import { config } from '@/core/config';
import { storedRecord, type VersionedStoragePayload } from '@/core/storage/versioned-payload';
import { isRecord } from '@packages/platform/is-record';
import { UNIT_SYSTEMS, type UnitSystem } from './unit-system';

export type PersistedUnitsPreferencePayload = VersionedStoragePayload & { unitSystem: UnitSystem };

const unitSystems: readonly unknown[] = UNIT_SYSTEMS;

export const isPersistedUnitsPreferencePayload = (value: unknown): value is PersistedUnitsPreferencePayload =>
  isRecord(value) && typeof value.version === 'number' && unitSystems.includes(value.unitSystem);

const record = storedRecord<PersistedUnitsPreferencePayload>({
  key: config.unitsPreferenceStorageKey,
  version: config.unitsPreferenceStorageVersion,
  hasValidFields: isPersistedUnitsPreferencePayload,
});

/** The user's choice, null when there is none. Background tasks call it without a provider. */
export const readPersistedUnitSystem = async (): Promise<UnitSystem | null> =>
  (await record.read())?.unitSystem ?? null;

export const writePersistedUnitSystem = (unitSystem: UnitSystem): Promise<void> =>
  record.write({ unitSystem });
