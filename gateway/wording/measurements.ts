/**
 * Converts metric readings to the reader's unit system and rounds them for display. Inputs are
 * degrees Celsius, metres per second, kilometres and fractions of one. The conversions all end in
 * `measurement`, which applies the same rounding to the number and its text, so the two agree.
 */
export type UnitSystem = 'IMPERIAL' | 'METRIC' | 'UK_HYBRID';
export type SpeedUnit = 'MILES_PER_HOUR' | 'KILOMETERS_PER_HOUR' | 'KNOTS';

/** Texts hold the number alone, in plain digits: the application reads some of them back as numbers. */
export type Measurement = { value: number; valueText: string; unit: string | null; unitText: string | null };

/** Rounds, and avoids "-0". */
export const integerText = (value: number) => String(Math.round(value) || 0);

/**
 * Converting back to a number drops trailing zeros, so 2.04 to one digit becomes 2 and not "2.0".
 * The `|| 0` turns the -0 that comes of -0.4 into 0.
 */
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

const speedUnits: Record<SpeedUnit, { perMetrePerSecond: number; text: string }> = {
  MILES_PER_HOUR: { perMetrePerSecond: 2.236936, text: 'mph' },
  KILOMETERS_PER_HOUR: { perMetrePerSecond: 3.6, text: 'km/h' },
  KNOTS: { perMetrePerSecond: 1.943844, text: 'knots' },
};

/**
 * UK_HYBRID gets miles per hour here, though `temperature` gives it Celsius.
 */
export const speedUnitOf = (system: UnitSystem): SpeedUnit =>
  system === 'METRIC' ? 'KILOMETERS_PER_HOUR' : 'MILES_PER_HOUR';

export const speed = (metresPerSecond: number, unit: SpeedUnit) =>
  measurement(metresPerSecond * speedUnits[unit].perMetrePerSecond, unit, speedUnits[unit].text);

export function distance(kilometres: number, system: UnitSystem) {
  const [value, unit, text] =
    system === 'METRIC' ? [kilometres, 'KILOMETERS', 'km'] : [kilometres * 0.621371, 'MILES', 'mi'];
  // The limit applies after conversion: 4 km is shown as "4" in kilometres but as "2.5" in miles.
  return measurement(value, unit, text, value < 3 ? 1 : 0);
}

/** Rounded to five percent, as forecasts give it. */
export const chance = (fraction: number) => measurement(Math.round(fraction * 20) * 5, 'PERCENT', '%');

/**
 * Keeps single percents: 0.47 gives 47 here, but 45 from `chance`.
 */
export const percent = (fraction: number) => measurement(fraction * 100, 'PERCENT', '%');
