/*
 * Converts raw weather values into the display objects for wind, humidity, UV index and
 * visibility. Each reading picks its category and colour from an ordered table through `bandOf`,
 * and takes its formatted numbers from the wording helpers. Categories depend on the raw values,
 * so changing the unit system changes the texts but not the category.
 */
import type { Weather } from '../model/weather.ts';
import type { Summary } from '../wording/day-summaries.ts';
import {
  distance,
  percent,
  speed,
  speedUnitOf,
  integerText,
  type Measurement,
  type SpeedUnit,
  type UnitSystem,
} from '../wording/measurements.ts';
import type { PlaceContext } from './context.ts';

/** A colour role of the application's theme. */
export const foreground = (alias: string) => ({ type: 'foreground', alias });

/** INTERNAL marks a summary as standard copy, which the application may tint. */
export const withSource = (summary: Summary, { place }: PlaceContext) => ({
  ...summary,
  source: place.traits.hasStandardCopy ? 'INTERNAL' : 'GENERATED',
});

/**
 * `below` is an exclusive upper limit. Tables must list their limits in ascending order, because
 * `bandOf` takes the first match.
 */
type Band = readonly [below: number, name: string, text: string, color: string];

/**
 * A value equal to a limit belongs to the next band: a wind of exactly 8 is not below 8, so it
 * becomes FRESH_BREEZE. The last band also catches a value that matches none, such as NaN.
 */
function bandOf(bands: readonly Band[], value: number) {
  const [, name, text, color] = bands.find(([below]) => value < below) ?? bands.at(-1)!;
  return { name, text, colorToken: foreground(color) };
}

const withUnit = ({ valueText, unitText }: Measurement) => `${valueText} ${unitText}`;

/** The Beaufort scale in m/s. */
const windBands: readonly Band[] = [
  [0.5, 'CALM', 'Calm', 'positive'],
  [1.6, 'LIGHT_AIR', 'Light air', 'positive'],
  [3.4, 'LIGHT_BREEZE', 'Light breeze', 'positive'],
  [5.5, 'GENTLE_BREEZE', 'Gentle breeze', 'positive'],
  [8, 'MODERATE_BREEZE', 'Moderate breeze', 'positive'],
  [10.8, 'FRESH_BREEZE', 'Fresh breeze', 'warning'],
  [13.9, 'STRONG_BREEZE', 'Strong breeze', 'warning'],
  [17.2, 'NEAR_GALE', 'Near gale', 'warning'],
  [20.8, 'GALE', 'Gale', 'alert'],
  [24.5, 'STRONG_GALE', 'Strong gale', 'alert'],
  [Infinity, 'STORM', 'Storm', 'alert'],
];

/** The direction that the wind comes from, and the arrow that points downwind. */
const directions = [
  ['N', 'ArrowDown'],
  ['NE', 'DiagonalLeftDown'],
  ['E', 'ArrowLeft'],
  ['SE', 'DiagonalLeftUp'],
  ['S', 'ArrowUp'],
  ['SW', 'DiagonalRightUp'],
  ['W', 'ArrowRight'],
  ['NW', 'DiagonalRightDown'],
] as const;

/**
 * Each direction covers 45 degrees around its centre. The remainder wraps the end of the circle
 * back to north: 350 / 45 rounds to 8, and 8 % 8 is 0. The angle should not be negative, as `%`
 * keeps the sign.
 */
const windDirection = (weather: Weather) => directions[Math.round(weather.windFrom / 45) % 8]!;

export function wind(weather: Weather, unit: SpeedUnit, headlineText: string | null = null) {
  // Uses the unconverted speed, since the limits are in m/s whatever `unit` is. For gusts both
  // conditions must hold: with a wind of 5, a gust of 9.5 passes 9 and 7, but with a wind of 10, a
  // gust of 13 stays below 14.
  const { name, text, colorToken } = bandOf(windBands, weather.wind);
  const [directionText, iconName] = windDirection(weather);
  const windSpeed = speed(weather.wind, unit);
  return {
    displayText: withUnit(windSpeed),
    iconName,
    category: name,
    categoryText: text,
    headlineText,
    directionText,
    gusty: weather.gust > 9 && weather.gust > weather.wind * 1.4,
    speed: windSpeed,
    gustSpeed: speed(weather.gust, unit),
    colorToken,
  };
}

/** Comfort follows the dew point in °C; only very dry air is judged by its humidity. */
const comfortBands: readonly Band[] = [
  [16, 'COMFORTABLE', 'Comfortable', 'positive'],
  [20, 'HUMID', 'Humid', 'warning'],
  [Infinity, 'VERY_HUMID', 'Very humid', 'alert'],
];
const dryAir = { name: 'DRY', text: 'Dry', colorToken: foreground('warning') };

export function humidity(weather: Weather, headlineText: string | null = null) {
  // Humidity is a fraction here, so the limit is 35%. Dryness is tested first and overrides the
  // dew point bands.
  const isDry = weather.humidity < 0.35;
  const { name, text, colorToken } = isDry ? dryAir : bandOf(comfortBands, weather.dewPoint);
  const level = percent(weather.humidity);
  return {
    displayText: `${level.valueText}%`,
    comfort: name,
    comfortText: text,
    headlineText,
    level,
    colorToken,
  };
}

const uvBands: readonly Band[] = [
  [2.5, 'LOW', 'Low', 'positive'],
  [5.5, 'MODERATE', 'Moderate', 'warning'],
  [7.5, 'HIGH', 'High', 'warning'],
  [10.5, 'VERY_HIGH', 'Very high', 'alert'],
  [Infinity, 'EXTREME', 'Extreme', 'alert'],
];

export function uvIndex(weather: Weather, headlineText: string | null = null) {
  const { name, text, colorToken } = bandOf(uvBands, weather.uvIndex);
  // The number is read back from the text, so that the two cannot disagree. The band above still
  // uses the unrounded value.
  const valueText = integerText(weather.uvIndex);
  return {
    displayText: valueText,
    index: name,
    indexText: text,
    headlineText,
    level: { value: Number(valueText), valueText, unit: null, unitText: null },
    colorToken,
  };
}

const visibilityBands: readonly Band[] = [
  [1, 'VERY_LOW', 'Very poor', 'alert'],
  [4, 'LOW', 'Poor', 'warning'],
  [10, 'MODERATE', 'Fair', 'warning'],
  [Infinity, 'HIGH', 'Clear', 'positive'],
];

/** What limits the visibility. */
function obstruction(weather: Weather) {
  // The same limit as the last step of `visibilityBands`: a visibility rated Clear has no
  // obstruction.
  if (weather.visibilityKm >= 10) return null;
  // Fog takes precedence over precipitation, so rain in dense fog is reported as Fog. Without
  // either, the cause is Haze.
  if (weather.fog > 0.3) return 'Fog';
  const byType = { rain: 'Rain', snow: 'Snow', sleet: 'Sleet', none: 'Haze' };
  return byType[weather.precipitationType];
}

export function visibility(weather: Weather, units: UnitSystem, headlineText: string | null = null) {
  const { name, text, colorToken } = bandOf(visibilityBands, weather.visibilityKm);
  const range = distance(weather.visibilityKm, units);
  return {
    displayText: withUnit(range),
    obstructionText: obstruction(weather),
    level: name,
    levelText: text,
    headlineText,
    distance: range,
    colorToken,
  };
}

/**
 * An omitted headline arrives in `wind` as undefined, which selects its default of null.
 */
export const windInUnits = (weather: Weather, units: UnitSystem, headlineText?: string) =>
  wind(weather, speedUnitOf(units), headlineText);
