import { useLocales } from '@platform/localization';

export type UnitSystem = 'IMPERIAL' | 'METRIC' | 'UK_HYBRID';

const UNIT_SYSTEMS = { us: 'IMPERIAL', metric: 'METRIC', uk: 'UK_HYBRID' } as const;

/** The units of the device's first locale. */
export function useUnitsPreference(): { resolvedUnitSystem: UnitSystem } {
  const [locale] = useLocales();
  return { resolvedUnitSystem: UNIT_SYSTEMS[locale?.measurementSystem ?? 'us'] };
}
