import type { UnitSystem } from '@/core/units';
import { celsiusToFahrenheit } from '@/weather/temperature';

/** How good today is for going out. */
export type Verdict = 'good' | 'ok' | 'bad';

type Reading = number | null | undefined;

/** From the mildest to the worst. The service may send others, which count as no alert. */
const rankedSeverities = ['YELLOW', 'ORANGE', 'RED'] as const;
type Severity = (typeof rankedSeverities)[number];

const KILOMETERS_PER_MILE = 1.609344;

export const toFahrenheit = (value: Reading, units: UnitSystem): Reading =>
  value == null || units === 'IMPERIAL' ? value : celsiusToFahrenheit(value);

export const toMph = (value: Reading, units: UnitSystem): Reading =>
  value == null || units !== 'METRIC' ? value : value / KILOMETERS_PER_MILE;

export const maxAlertSeverity = (severities: (string | null | undefined)[]): Severity | undefined =>
  rankedSeverities.findLast((severity) => severities.includes(severity));

type Weather = {
  /** In percent. */
  precipitationProbability?: Reading;
  temperatureF?: Reading;
  windGustMph?: Reading;
  maxAlertSeverity?: Severity;
};

function judgePrecipitation(probability: Reading): Verdict {
  if (probability == null || probability < 25) return 'good';
  return probability < 50 ? 'ok' : 'bad';
}

function judgeTemperature(fahrenheit: Reading): Verdict {
  if (fahrenheit == null) return 'good';
  if (fahrenheit < 60) return 'bad';
  return fahrenheit < 65 || fahrenheit > 98 ? 'ok' : 'good';
}

const judgeWind = (gustMph: Reading): Verdict => (gustMph != null && gustMph > 25 ? 'ok' : 'good');

const alertVerdicts = { YELLOW: 'ok', ORANGE: 'bad' } as const;

/** The worst of the single verdicts, or null under a red alert. */
export function resolveVerdict({
  precipitationProbability,
  temperatureF,
  windGustMph,
  maxAlertSeverity: severity,
}: Weather): Verdict | null {
  if (severity === 'RED') return null;
  const verdicts = [
    judgePrecipitation(precipitationProbability),
    judgeTemperature(temperatureF),
    judgeWind(windGustMph),
    severity ? alertVerdicts[severity] : 'good',
  ];
  return (['bad', 'ok'] as const).find((verdict) => verdicts.includes(verdict)) ?? 'good';
}

/** Takes ISO 8601 times. With either missing or invalid, as in polar day and night, it is day. */
export function isNight(now: Date, sunrise: string | null, sunset: string | null): boolean {
  const start = Date.parse(sunrise ?? '');
  const end = Date.parse(sunset ?? '');
  if (Number.isNaN(start) || Number.isNaN(end)) return false;
  return now.getTime() < start || now.getTime() >= end;
}
