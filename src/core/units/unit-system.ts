/*
 * Settles which unit system applies: a stored choice wins, otherwise the device locale decides, by
 * its measurement system first and its temperature unit second.
 */
import type { DeviceLocale } from '@packages/platform/localization';

/** As the weather service names them. */
export const UNIT_SYSTEMS = ['IMPERIAL', 'METRIC', 'UK_HYBRID'] as const;
export type UnitSystem = (typeof UNIT_SYSTEMS)[number];

type LocaleUnits = Pick<DeviceLocale, 'measurementSystem' | 'temperatureUnit'>;

const ofMeasurementSystem = { us: 'IMPERIAL', metric: 'METRIC', uk: 'UK_HYBRID' } as const;
const ofTemperatureUnit = { fahrenheit: 'IMPERIAL', celsius: 'METRIC' } as const;

/** The unit system that a device locale implies. */
export function getLocaleFallbackUnitSystem(locale?: LocaleUnits | null): UnitSystem {
  if (locale?.measurementSystem) return ofMeasurementSystem[locale.measurementSystem];
  // Reached only without a measurement system. Celsius gives METRIC here, never UK_HYBRID.
  if (locale?.temperatureUnit) return ofTemperatureUnit[locale.temperatureUnit];
  // Also the result when there is no locale at all.
  return 'IMPERIAL';
}

export const resolveUnitSystem = (stored: UnitSystem | null, locale?: LocaleUnits | null): UnitSystem =>
  stored ?? getLocaleFallbackUnitSystem(locale);
