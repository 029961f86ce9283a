import type { Place } from '../places/places.ts';
import { clamp } from './math.ts';
import { makeNoise } from './noise.ts';
import type { Weather } from './weather.ts';

export type PollutantKind =
  | 'FINE_PARTICULATE_MATTER'
  | 'COARSE_PARTICULATE_MATTER'
  | 'OZONE'
  | 'NITROGEN_DIOXIDE'
  | 'CARBON_MONOXIDE';

/** Concentrations at which the US index reaches 50, 100, 150, 200, 300 and 500. */
const breakpoints: Record<PollutantKind, readonly number[]> = {
  FINE_PARTICULATE_MATTER: [9, 35.4, 55.4, 125.4, 225.4, 325.4], // µg/m³
  COARSE_PARTICULATE_MATTER: [54, 154, 254, 354, 424, 604], // µg/m³
  OZONE: [54, 70, 85, 105, 200, 604], // parts per billion
  NITROGEN_DIOXIDE: [53, 100, 360, 649, 1249, 2049], // parts per billion
  CARBON_MONOXIDE: [4.4, 9.4, 12.4, 15.4, 30.4, 50.4], // parts per million
};
const indexValues = [50, 100, 150, 200, 300, 500];

/** The US air-quality index of one pollutant, 0 to 500. */
function aqiOf(kind: PollutantKind, concentration: number): number {
  const limits = breakpoints[kind];
  const position = limits.findIndex((step) => concentration <= step);
  if (position < 0) return 500;
  const from = position === 0 ? 0 : limits[position - 1]!;
  const base = position === 0 ? 0 : indexValues[position - 1]!;
  const fraction = (concentration - from) / (limits[position]! - from);
  return Math.round(base + fraction * (indexValues[position]! - base));
}

export type Air = {
  /** The highest index among the pollutants */
  index: number;
  dominant: PollutantKind;
  concentrations: Record<PollutantKind, number>;
};

const noise = makeNoise(4_242);

/** Countries whose large cities are markedly more polluted. */
const smogFactors: Readonly<Record<string, number>> = {
  IN: 3.2,
  PK: 3.4,
  BD: 3.2,
  CN: 2,
  NP: 2.4,
  ID: 1.7,
  EG: 1.9,
  IR: 1.7,
  MN: 2.2,
};

/** Pollution grows with city size and at rush hours, and falls with wind and rain. Ozone follows UV and heat. */
export function airOf(place: Place, time: number, solarHour: number, weather: Weather): Air {
  const urbanity = clamp(Math.log10(place.population / 20_000 + 1) / 3);
  const rushHour = 1 + 0.35 * Math.cos(((solarHour - 8) / 12) * 2 * Math.PI);
  const dispersion = clamp(1.35 - weather.wind / 9 - 0.8 * weather.precipitation, 0.25, 1.35);
  const variation = 1 + 0.9 * noise(place.latitude, place.longitude, time / 100_000);
  const pollution =
    (0.25 + urbanity) * (smogFactors[place.countryCode] ?? 1) * rushHour * dispersion * variation;
  const fine = 2 + 14 * pollution;
  const concentrations = {
    FINE_PARTICULATE_MATTER: fine,
    COARSE_PARTICULATE_MATTER: fine * 1.7 + 4,
    OZONE: clamp(22 + 3.2 * weather.uvIndex + 0.6 * weather.temperature - 6 * pollution, 8, 110),
    NITROGEN_DIOXIDE: 2 + 16 * pollution,
    CARBON_MONOXIDE: 0.15 + 0.35 * pollution,
  };
  const kinds = Object.keys(concentrations) as PollutantKind[];
  const worst = kinds.reduce((a, b) => (aqiOf(b, concentrations[b]) > aqiOf(a, concentrations[a]) ? b : a));
  return { index: aqiOf(worst, concentrations[worst]), dominant: worst, concentrations };
}
