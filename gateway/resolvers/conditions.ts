/*
 * Turns the forecast's current weather into display values in the requested units. The plain
 * values are computed at once, while wind, humidity, UV and visibility are functions, so their
 * outlook texts are worded only when called.
 */
import { conditionOf } from '../model/condition.ts';
import { temperature } from '../wording/measurements.ts';
import { humidityOutlook, uvOutlook, visibilityOutlook, windOutlook } from '../wording/outlook.ts';
import type { PlaceContext } from './context.ts';
import { humidity, windInUnits, uvIndex, visibility } from './readings.ts';

const weatherSource = { partner: 'ZARVO', partnerText: 'Zarvo Weather Service' };

export function currentConditions({ forecast, clock, units, seed }: PlaceContext) {
  const { now, observedAt } = forecast;
  const condition = conditionOf(now);
  // Keeps the hour in progress as well as later ones: observed at 14:20, the 14:00 hour stays and
  // the 13:00 hour goes.
  const hoursLeft = () => forecast.day(0).hours.filter(({ time }) => time + 3600 > observedAt);
  return {
    source: weatherSource,
    temperature: temperature(now.temperature, units),
    feelsLike: temperature(now.feelsLike, units),
    dewPoint: temperature(now.dewPoint, units),
    conditionText: condition.text,
    conditionIconName: condition.icon,
    localObservationTimeText: clock.time(observedAt),
    observationTime: observedAt,
    wind: () => windInUnits(now, units, windOutlook(forecast, seed)),
    humidity: () => humidity(now, humidityOutlook(now, seed)),
    uvIndex: () => uvIndex(now, uvOutlook(now, hoursLeft(), seed)),
    visibility: () => visibility(now, units, visibilityOutlook(now, seed)),
  };
}
