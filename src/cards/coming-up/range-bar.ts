import type { UnitSystem } from '@/core/units';
import type { Day } from '@/graphql/documents/forecast';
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
  [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16));

function interpolateColor(from: string, to: string, share: number): string {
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

const celsiusToFahrenheit = (temperature: number) => (temperature * 9) / 5 + 32;

/** A day without much of a difference still has a bar to see, in per cent of the track. */
const SHORTEST_BAR = 10;

/** The bar from a day's low to its high, in per cent of the track. There is none while either is unknown. */
export function layOutRangeBar(day: Day, { allMin, allMax }: TemperatureRange, unitSystem: UnitSystem) {
  const low = day.lowTemperature?.value;
  const high = day.highTemperature?.value;
  if (low == null || high == null) return null;
  const range = allMax - allMin || 1;
  const start = ((low - allMin) / range) * 100;
  const length = Math.max(SHORTEST_BAR, ((high - low) / range) * 100);
  const middle = (low + high) / 2;
  return {
    start,
    length: Math.min(100 - start, length),
    color: tempToColor(unitSystem === 'IMPERIAL' ? middle : celsiusToFahrenheit(middle)),
  };
}
