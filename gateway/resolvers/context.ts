import { DAY_SECONDS } from '../model/earth.ts';
import { forecastOf, type Forecast } from '../model/forecast.ts';
import type { ForcedWeather } from '../model/weather.ts';
import type { Place } from '../places/places.ts';
import { clockTexts, resolveLocale, type ClockTexts } from '../wording/clock-texts.ts';
import type { UnitSystem } from '../wording/measurements.ts';

/** The context of every request. */
export type RequestContext = {
  epochSeconds: number;
  /** The origin at which the client reaches this service, for image URLs */
  origin: string;
  forcedWeather?: ForcedWeather | undefined;
};

/** The context of a request for one place's weather. */
export type PlaceContext = RequestContext & {
  place: Place;
  forecast: Forecast;
  clock: ClockTexts;
  units: UnitSystem;
  /** Selects among equivalent wordings; changes daily */
  seed: number;
};

export function createPlaceContext(
  place: Place,
  requestContext: RequestContext,
  language?: string | null,
  units?: UnitSystem | null,
): PlaceContext {
  const forecast = forecastOf(place, requestContext.epochSeconds, requestContext.forcedWeather);
  return {
    ...requestContext,
    place,
    forecast,
    clock: clockTexts(resolveLocale(language), place.timeZone),
    units: units ?? 'METRIC',
    seed: place.woeid * 400 + Math.floor(requestContext.epochSeconds / DAY_SECONDS),
  };
}
