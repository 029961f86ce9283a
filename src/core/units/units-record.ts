import { config } from '@/core/config';
import {
  getVersionedStoragePayload,
  setVersionedStoragePayload,
  type VersionedStoragePayload,
} from '@/core/storage/versioned-payload';
import type { UnitSystem } from './unit-system';

export type PersistedUnitsPreferencePayload = VersionedStoragePayload & { unitSystem: UnitSystem };

const unitSystems: readonly unknown[] = ['IMPERIAL', 'METRIC', 'UK_HYBRID'] satisfies UnitSystem[];

export const isPersistedUnitsPreferencePayload = (value: unknown): value is PersistedUnitsPreferencePayload =>
  typeof value === 'object' &&
  value !== null &&
  'version' in value &&
  typeof value.version === 'number' &&
  'unitSystem' in value &&
  unitSystems.includes(value.unitSystem);

/** The user's choice, null when there is none. Also for code that runs where no holder exists. */
export async function readPersistedUnitSystem(): Promise<UnitSystem | null> {
  const payload = await getVersionedStoragePayload({
    key: config.unitsPreferenceStorageKey,
    expectedVersion: config.unitsPreferenceStorageVersion,
    isPayload: isPersistedUnitsPreferencePayload,
  });
  return payload?.unitSystem ?? null;
}

export function writePersistedUnitSystem(unitSystem: UnitSystem): Promise<void> {
  const payload: PersistedUnitsPreferencePayload = {
    version: config.unitsPreferenceStorageVersion,
    unitSystem,
  };
  return setVersionedStoragePayload(config.unitsPreferenceStorageKey, payload);
}
