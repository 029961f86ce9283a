import { DAY_SECONDS } from '../model/earth.ts';
import { forecastOf, type Forecast } from '../model/forecast.ts';
import type { ForcedWeather } from '../model/weather.ts';
import type { Place } from '../places/places.ts';
import { clockTexts, resolveLocale, type ClockTexts } from '../wording/clock-texts.ts';
import type { UnitSystem } from '../wording/measurements.ts';

/** What a request brings along, whatever it asks for. */
export type Circumstances = {
  epochSeconds: number;
  /** Address at which the asker reaches this service, for the pictures it is sent to */
  origin: string;
  forcedWeather?: ForcedWeather | undefined;
};

/** A question about the weather of one place. */
export type Question = Circumstances & {
  place: Place;
  forecast: Forecast;
  clock: ClockTexts;
  units: UnitSystem;
  /** Chooses among ways to say the same; changes from day to day */
  seed: number;
};

export function askAbout(
  place: Place,
  circumstances: Circumstances,
  language?: string | null,
  units?: UnitSystem | null,
): Question {
  const forecast = forecastOf(place, circumstances.epochSeconds, circumstances.forcedWeather);
  return {
    ...circumstances,
    place,
    forecast,
    clock: clockTexts(resolveLocale(language), place.timeZone),
    units: units ?? 'METRIC',
    seed: place.woeid * 400 + Math.floor(circumstances.epochSeconds / DAY_SECONDS),
  };
}
