import { daysFrom, localHour, type Day } from './local-time.ts';
import { sunTimes, type SunTimes } from './sun.ts';
import {
  precipitationStepSeconds,
  weatherOf,
  type ForcedWeather,
  type PlaceWeather,
  type Weather,
} from './weather.ts';

export type Spot = { latitude: number; longitude: number; timeZone: string };

export type Hour = { time: number; weather: Weather };

export type DayForecast = Day &
  SunTimes & {
    hours: Hour[];
    low: number;
    high: number;
    /** One moment that stands for the day: its condition and chance of rain are the day's */
    typical: Weather;
  };

export type Forecast = {
  now: Weather;
  /** The moment that `now` describes */
  observedAt: number;
  days: (first: number, last: number) => DayForecast[];
  day: (index: number) => DayForecast;
  /** Hours in a row from the one under way */
  nextHours: (count: number) => Hour[];
  /** The next hour in steps of five minutes, the first of them under way */
  nextMinutes: () => Hour[];
};

export const lastForecastDay = 9;

/** What falls at night does not make a rainy day. */
const wakingHours = { from: 7, to: 21 };

/** Everything that is known about a place's weather at one moment. Days are worked out when first asked for. */
export function forecastOf(spot: Spot, epochSeconds: number, forced?: ForcedWeather): Forecast {
  const place = weatherOf(spot.latitude, spot.longitude, forced);
  const observedAt = epochSeconds - (epochSeconds % precipitationStepSeconds);
  const days = new Map<number, DayForecast>();

  const daysBetween = (first: number, last: number) =>
    daysFrom(spot.timeZone, epochSeconds, first, last).map((day) => {
      const known = days.get(day.index) ?? describeDay(spot, place, day);
      days.set(day.index, known);
      return known;
    });

  return {
    now: place.at(observedAt),
    observedAt,
    days: daysBetween,
    day: (index) => days.get(index) ?? daysBetween(index, index)[0]!,
    nextHours: (count) => {
      const hours = daysBetween(0, 1 + Math.ceil(count / 24)).flatMap((day) => day.hours);
      const current = hours.findLastIndex(({ time }) => time <= epochSeconds);
      return hours.slice(current, current + count);
    },
    nextMinutes: () =>
      Array.from({ length: 12 }, (_, step) => {
        const time = observedAt + step * precipitationStepSeconds;
        return { time, weather: place.at(time) };
      }),
  };
}

function describeDay(spot: Spot, place: PlaceWeather, day: Day): DayForecast {
  const hours = Array.from({ length: Math.round((day.end - day.start) / 3600) }, (_, hour) => {
    const time = day.start + hour * 3600;
    return { time, weather: place.overHour(time) };
  });
  const temperatures = hours.map(({ weather }) => weather.temperature);
  const typical = typicalWeather(
    hours.filter(({ time }) => {
      const hour = localHour(spot.timeZone, time);
      return hour >= wakingHours.from && hour < wakingHours.to;
    }),
  );
  return {
    ...day,
    ...sunTimes(spot.latitude, spot.longitude, day.start),
    hours,
    low: Math.min(...temperatures),
    high: Math.max(...temperatures),
    typical,
  };
}

/** The one moment that stands for many: a usual wet one when two hours are wet or one is heavy, else a usual dry one. */
export function typicalWeather(hours: readonly Hour[]): Weather {
  const weathers = hours.map(({ weather }) => weather);
  const wet = weathers
    .filter(({ precipitation }) => precipitation > 0)
    .toSorted((a, b) => b.precipitation - a.precipitation);
  if (wet.length === weathers.length || wet.length > 1 || (wet[0] && wet[0].precipitation > 0.3)) {
    return wet[Math.min(2, wet.length - 1)]!;
  }
  const dry = weathers
    .filter(({ precipitation }) => precipitation === 0)
    .toSorted((a, b) => a.cloudCover - b.cloudCover);
  return dry[Math.floor(dry.length / 2)]!;
}
