/*
 * Writes a headline and a description of one day's humidity, UV index, visibility or wind. Each
 * summary looks for the extreme hours of the day, chooses its wording by thresholds on the raw
 * metric values, and converts numbers to the reader's units only for the text. Where several
 * phrasings fit equally, `pick` gets them along with the seed. `daySummaries` maps a kind to its
 * function. A day needs at least one hour, as the search for extremes throws on an empty list.
 */
import type { DayForecast, Hour } from '../model/forecast.ts';
import { distance, speed, speedUnitOf, temperature, integerText, type UnitSystem } from './measurements.ts';
import { pick } from './pick.ts';

export type SummaryKind = 'HUMIDITY' | 'MOON' | 'UV_INDEX' | 'VISIBILITY' | 'WIND';
export type Summary = { headlineText: string; descriptionText: string };

type TextContext = { units: UnitSystem; seed: number; hourText: (epochSeconds: number) => string };

/**
 * Returns the whole hour, so that callers can also read its time. Only a strictly greater value
 * replaces the best one, so the earliest hour wins a tie.
 */
const highest = (hours: readonly Hour[], value: (hour: Hour) => number) =>
  hours.reduce((best, hour) => (value(hour) > value(best) ? hour : best));
const lowest = (hours: readonly Hour[], value: (hour: Hour) => number) =>
  highest(hours, (hour) => -value(hour));

/**
 * The dew point outranks relative humidity: a day that reaches 21 °C of dew point is called sticky
 * even if its driest hour falls to 25% humidity.
 */
function humiditySummary({ hours }: DayForecast, { units, seed }: TextContext): Summary {
  const dampest = highest(hours, ({ weather }) => weather.humidity).weather;
  const driest = lowest(hours, ({ weather }) => weather.humidity).weather;
  const muggiest = highest(hours, ({ weather }) => weather.dewPoint).weather;
  const headlineText =
    muggiest.dewPoint >= 20
      ? pick(['A sticky, humid day', 'Heavy, humid air'], seed)
      : driest.humidity < 0.3
        ? pick(['Dry air in the afternoon', 'Dry air, mind your skin'], seed)
        : pick(['Comfortable air all day', 'Fresh air from morning to night'], seed);
  return {
    headlineText,
    descriptionText: `Humidity moves between ${integerText(driest.humidity * 100)}% and ${integerText(dampest.humidity * 100)}%. The dew point reaches ${temperature(muggiest.dewPoint, units).valueText}°.`,
  };
}

function uvSummary({ hours }: DayForecast, { seed, hourText }: TextContext): Summary {
  const peak = highest(hours, ({ weather }) => weather.uvIndex);
  const value = integerText(peak.weather.uvIndex);
  // 2.5 is where the displayed index rounds up to 3. A peak of 2.4 is shown as 2 and needs no
  // protection.
  const strong = hours.filter(({ weather }) => weather.uvIndex >= 2.5);
  if (strong.length === 0) {
    return {
      headlineText: pick(['The sun stays gentle', 'Low UV from dawn to dusk'], seed),
      descriptionText: `The index gets no higher than ${value}. You need no protection.`,
    };
  }
  // The span runs from the first strong hour to the end of the last, hence the added 3600 seconds:
  // strong hours starting from 10:00 to 15:00 give "between 10:00 and 16:00". A weaker hour in
  // between does not split it.
  return {
    headlineText: `UV peaks at ${value} around ${hourText(peak.time)}`,
    descriptionText: `Protect your skin between ${hourText(strong[0]!.time)} and ${hourText(strong.at(-1)!.time + 3600)}. Shade, a hat and sunscreen all help.`,
  };
}

function visibilitySummary({ hours }: DayForecast, { units, seed, hourText }: TextContext): Summary {
  const shortest = lowest(hours, ({ weather }) => weather.visibilityKm);
  const range = distance(shortest.weather.visibilityKm, units);
  // Compared in kilometres whatever the reader's units, so that everyone gets the same verdict on
  // the same day.
  if (shortest.weather.visibilityKm >= 10) {
    return {
      headlineText: pick(['Far views all day', 'Clear air, near and far'], seed),
      descriptionText: 'Nothing stands in the way of the view. Enjoy the horizon.',
    };
  }
  return {
    headlineText: `The view shortens around ${hourText(shortest.time)}`,
    descriptionText: `It drops to about ${range.valueText} ${range.unitText}. Allow a little more time on the road.`,
  };
}

function windSummary({ hours }: DayForecast, { units, seed, hourText }: TextContext): Summary {
  const unit = speedUnitOf(units);
  const strongest = highest(hours, ({ weather }) => weather.gust);
  // The average is of the steady wind, while the headline and the peak go by gusts. Both are
  // formatted in the same unit, so `gust.unitText` serves for the two numbers.
  const mean = hours.reduce((sum, { weather }) => sum + weather.wind, 0) / hours.length;
  const gust = speed(strongest.weather.gust, unit);
  // The limits are in metres per second: a gust of 18 counts as strong, and is then shown as 40
  // mph or 65 km/h.
  const headlineText =
    strongest.weather.gust > 17
      ? pick(['Strong gusts, hold on tight', 'A rough and windy day'], seed)
      : strongest.weather.gust > 9
        ? pick(['A lively breeze', 'Breezy, with some gusts'], seed)
        : pick(['Light winds all day', 'A calm day'], seed);
  return {
    headlineText,
    descriptionText: `The wind averages ${speed(mean, unit).valueText} ${gust.unitText}. The strongest gusts reach ${gust.valueText} ${gust.unitText} around ${hourText(strongest.time)}.`,
  };
}

/** The moon's summary is in resolvers/moon.ts, beside its texts. */
export const daySummaries: Record<
  Exclude<SummaryKind, 'MOON'>,
  (day: DayForecast, context: TextContext) => Summary
> = {
  HUMIDITY: humiditySummary,
  UV_INDEX: uvSummary,
  VISIBILITY: visibilitySummary,
  WIND: windSummary,
};
