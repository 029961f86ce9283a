export type UnitSystem = 'IMPERIAL' | 'METRIC' | 'UK_HYBRID';
export type SpeedUnit = 'MILES_PER_HOUR' | 'KILOMETERS_PER_HOUR' | 'KNOTS';

/** Texts hold the number alone, in plain digits: the application reads some of them back as numbers. */
export type Measurement = { value: number; valueText: string; unit: string | null; unitText: string | null };

/** A whole number as a text, without "-0". */
export const wholeText = (value: number) => String(Math.round(value) || 0);

const rounded = (value: number, digits: number) => Number(value.toFixed(digits)) || 0;

export function measurement(
  value: number,
  unit: string | null,
  unitText: string | null,
  digits = 0,
): Measurement {
  return { value: rounded(value, digits), valueText: String(rounded(value, digits)), unit, unitText };
}

export const temperature = (celsius: number, system: UnitSystem) =>
  system === 'IMPERIAL'
    ? measurement((celsius * 9) / 5 + 32, 'FAHRENHEIT', '°')
    : measurement(celsius, 'CELSIUS', '°');

const speedUnits: Record<SpeedUnit, { perMetre: number; text: string }> = {
  MILES_PER_HOUR: { perMetre: 2.236936, text: 'mph' },
  KILOMETERS_PER_HOUR: { perMetre: 3.6, text: 'km/h' },
  KNOTS: { perMetre: 1.943844, text: 'knots' },
};

export const speedUnitOf = (system: UnitSystem): SpeedUnit =>
  system === 'METRIC' ? 'KILOMETERS_PER_HOUR' : 'MILES_PER_HOUR';

export const speed = (metresPerSecond: number, unit: SpeedUnit) =>
  measurement(metresPerSecond * speedUnits[unit].perMetre, unit, speedUnits[unit].text);

export function distance(kilometres: number, system: UnitSystem) {
  const [value, unit, text] =
    system === 'METRIC' ? [kilometres, 'KILOMETERS', 'km'] : [kilometres * 0.621371, 'MILES', 'mi'];
  return measurement(value, unit, text, value < 3 ? 1 : 0);
}

/** In steps of five, as nobody knows it better. */
export const chance = (share: number) => measurement(Math.round(share * 20) * 5, 'PERCENT', '%');

export const percent = (share: number) => measurement(share * 100, 'PERCENT', '%');
