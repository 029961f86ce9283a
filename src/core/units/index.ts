export type { UnitSystem } from './unit-system';
export { UnitsPreferenceContext, UnitsPreferenceProvider, useUnitsPreference } from './units-preference';
export type { UnitsPreference } from './units-preference';
export { readPersistedUnitSystem } from './units-record';
export type { PersistedUnitsPreferencePayload } from './units-record';
