/*
 * Chooses a colour band for a share card from the temperatures printed on it. Values are compared
 * in Fahrenheit, from 72 for warm and from 52 for mild, and a card lacking a usable number gets
 * the neutral band.
 */
import { celsiusToFahrenheit } from '@/weather/temperature';
import type { ShareBand, ShareUnit } from '../share-types';
import { FIVE_DAY_ROW_COUNT, type ShareDay } from './card-model';

export const NUMBERLESS_BAND: ShareBand = 'mild';

const WARM_FROM_FAHRENHEIT = 72;
const MILD_FROM_FAHRENHEIT = 52;

type Temperature = ShareDay['lowTemperature'];

/** The exact value of a temperature whose text is a number, else null. */
function printedValue(temperature: Temperature): number | null {
  const text = temperature?.valueText?.trim();
  // The text decides whether there is a number, and the unrounded value decides the band: 22.3 °C
  // printed as 22 is 72.14 °F and warm, while 22 would be 71.6 and mild.
  return text && Number.isFinite(Number(text)) ? (temperature?.value ?? Number(text)) : null;
}

export function shareCardBand(value: number, unit: ShareUnit | undefined): ShareBand {
  const fahrenheit = unit === 'imperial' ? value : celsiusToFahrenheit(value);
  if (fahrenheit >= WARM_FROM_FAHRENHEIT) return 'warm';
  return fahrenheit >= MILD_FROM_FAHRENHEIT ? 'mild' : 'cold';
}

export const fiveDayShareCardBand = (
  pairs: readonly { low: number; high: number }[],
  unit: ShareUnit | undefined,
): ShareBand =>
  shareCardBand(pairs.reduce((sum, { low, high }) => sum + (low + high) / 2, 0) / pairs.length, unit);

export function todayCardBand(temperature: Temperature, unit: ShareUnit | undefined): ShareBand {
  const value = printedValue(temperature);
  return value === null ? NUMBERLESS_BAND : shareCardBand(value, unit);
}

export function fiveDayCardBand(days: readonly ShareDay[], unit: ShareUnit | undefined): ShareBand {
  const pairs = [];
  for (const day of days.slice(0, FIVE_DAY_ROW_COUNT)) {
    const low = printedValue(day.lowTemperature);
    const high = printedValue(day.highTemperature);
    // One incomplete day among the first five makes the whole card neutral.
    if (low === null || high === null) return NUMBERLESS_BAND;
    pairs.push({ low, high });
  }
  // An empty list would divide zero by zero, and NaN would fall through to cold.
  return pairs.length === 0 ? NUMBERLESS_BAND : fiveDayShareCardBand(pairs, unit);
}
