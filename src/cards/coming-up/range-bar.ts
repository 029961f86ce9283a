import type { UnitSystem } from '@/core/units';
import type { Day } from '@/graphql/documents/forecast';
import { celsiusToFahrenheit } from '@/weather/temperature';
import type { TemperatureRange } from './coming-days';

/** From cold to hot. */
const temperatureColors: [fahrenheit: number, color: string][] = [
  [0, '#9a8fe0'],
  [20, '#6f9de3'],
  [52, '#72b98a'],
  [72, '#f0c95a'],
  [90, '#ef6426'],
  [102, '#d44d1a'],
];

const hexToRgb = (color: string): number[] =>
  [0, 2, 4].map((start) => Number.parseInt(color.replace('#', '').slice(start, start + 2), 16));

function interpolateColor(from: string, to: string, t: number): string {
  const share = Math.min(Math.max(t, 0), 1);
  const end = hexToRgb(to);
  const mixed = hexToRgb(from).map((channel, index) => Math.round(channel + (end[index]! - channel) * share));
  return `rgb(${mixed.join(', ')})`;
}

export function tempToColor(fahrenheit: number): string {
  const above = temperatureColors.findIndex(([stop]) => fahrenheit <= stop);
  const [upperStop, upper] = temperatureColors.at(above)!;
  if (above <= 0) return upper;
  const [lowerStop, lower] = temperatureColors[above - 1]!;
  return interpolateColor(lower, upper, (fahrenheit - lowerStop) / (upperStop - lowerStop));
}

/** In percent of the track. Keeps the bar visible when the low and the high are close. */
const MIN_BAR_LENGTH = 10;

/** The bar from a day's low to its high, in percent of the track. Null when either is missing. */
export function layOutRangeBar(day: Day, { allMin, allMax }: TemperatureRange, unitSystem: UnitSystem) {
  const low = day.lowTemperature?.value;
  const high = day.highTemperature?.value;
  if (low == null || high == null) return null;
  const range = allMax - allMin || 1;
  const start = ((low - allMin) / range) * 100;
  const length = Math.max(MIN_BAR_LENGTH, ((high - low) / range) * 100);
  const middle = (low + high) / 2;
  return {
    start,
    length: Math.min(100 - start, length),
    color: tempToColor(unitSystem === 'IMPERIAL' ? middle : celsiusToFahrenheit(middle)),
  };
}
