import type { UnitSystem } from '@/core/units';
import type { Day, TemperatureRange } from './coming-days';

type Rgb = [red: number, green: number, blue: number];

/** From cold to hot, in degrees Fahrenheit. */
const temperatureColors: [fahrenheit: number, color: Rgb][] = [
  [0, [0x9a, 0x8f, 0xe0]],
  [20, [0x6f, 0x9d, 0xe3]],
  [52, [0x72, 0xb9, 0x8a]],
  [72, [0xf0, 0xc9, 0x5a]],
  [90, [0xef, 0x64, 0x26]],
  [102, [0xd4, 0x4d, 0x1a]],
];

export function temperatureColor(fahrenheit: number): string {
  const above = temperatureColors.findIndex(([stop]) => fahrenheit <= stop);
  const [upperStop, upper] = temperatureColors.at(above)!;
  const [lowerStop, lower] = above > 0 ? temperatureColors[above - 1]! : [upperStop, upper];
  const share = (fahrenheit - lowerStop) / (upperStop - lowerStop || 1);
  const mixed = lower.map((channel, index) => Math.round(channel + (upper[index]! - channel) * share));
  return `rgb(${mixed.join(', ')})`;
}

const toFahrenheit = (temperature: number, unitSystem: UnitSystem) =>
  unitSystem === 'IMPERIAL' ? temperature : (temperature * 9) / 5 + 32;

/** A day without much of a difference still has a bar to see, in per cent of the track. */
const SHORTEST_BAR = 10;

/** The bar from a day's low to its high, in per cent of the track. There is none while either is unknown. */
export function layOutRangeBar(day: Day, { lowest, highest }: TemperatureRange, unitSystem: UnitSystem) {
  const low = day.lowTemperature?.value;
  const high = day.highTemperature?.value;
  if (low == null || high == null) return null;
  const range = highest - lowest || 1;
  const start = ((low - lowest) / range) * 100;
  const length = Math.max(SHORTEST_BAR, ((high - low) / range) * 100);
  return {
    start,
    length: Math.min(100 - start, length),
    color: temperatureColor(toFahrenheit((low + high) / 2, unitSystem)),
  };
}
