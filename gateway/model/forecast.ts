import { isDaylight } from './condition.ts';
import { daysFrom, localHour, type Day } from './local-time.ts';
import { sunTimes, type SunTimes } from './sun.ts';
import {
  PRECIPITATION_STEP_SECONDS,
  weatherOf,
  type ForcedWeather,
  type PlaceWeather,
  type Weather,
} from './weather.ts';

type Spot = { latitude: number; longitude: number; timeZone: string };

export type Hour = { time: number; weather: Weather };

export type DayForecast = Day &
  SunTimes & {
    hours: Hour[];
    low: number;
    high: number;
    /** One moment that stands for the day between its morning and midnight */
    typical: Weather;
    /** 0 to 1, for the same hours */
    precipitationChance: number;
    /** False in the polar night */
    hasDaylight: boolean;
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

export const LAST_FORECAST_DAY = 9;

/** What falls before dawn does not make a rainy day. */
const MORNING_HOUR = 6;
/** A day that one weak shower does not spoil still warns of it. */
const HIGHEST_DRY_CHANCE = 0.4;

const knownDays = new Map<string, DayForecast>();
const MOST_KNOWN_DAYS = 1000;

/** A place's whole forecast at one moment. Each day is computed once. */
export function forecastOf(spot: Spot, epochSeconds: number, forced?: ForcedWeather): Forecast {
  const place = weatherOf(spot.latitude, spot.longitude, forced);
  const observedAt = epochSeconds - (epochSeconds % PRECIPITATION_STEP_SECONDS);

  const daysBetween = (first: number, last: number) =>
    daysFrom(spot.timeZone, epochSeconds, first, last).map((day) => {
      const key = `${spot.latitude} ${spot.longitude} ${forced} ${day.start}`;
      const known = knownDays.get(key) ?? describeDay(spot, place, day);
      if (knownDays.size >= MOST_KNOWN_DAYS) knownDays.clear();
      knownDays.set(key, known);
      // Tomorrow's forecast is today's once midnight has passed.
      return known.index === day.index ? known : { ...known, index: day.index };
    });

  return {
    now: place.at(observedAt),
    observedAt,
    days: daysBetween,
    day: (index) => daysBetween(index, index)[0]!,
    nextHours: (count) => {
      const hours = daysBetween(0, 1 + Math.ceil(count / 24)).flatMap((day) => day.hours);
      const current = hours.findLastIndex(({ time }) => time <= epochSeconds);
      return hours.slice(current, current + count);
    },
    nextMinutes: () =>
      Array.from({ length: 12 }, (_, step) => {
        const time = observedAt + step * PRECIPITATION_STEP_SECONDS;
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
  const waking = fromMorning(hours, spot.timeZone);
  const typical = typicalWeather(waking);
  const highestChance = Math.max(...waking.map(({ weather }) => weather.precipitationChance));
  return {
    ...day,
    ...sunTimes(spot.latitude, spot.longitude, day.start),
    hours,
    low: Math.min(...temperatures),
    high: Math.max(...temperatures),
    typical,
    precipitationChance:
      typical.precipitation > 0 ? typical.precipitationChance : Math.min(HIGHEST_DRY_CHANCE, highestChance),
    hasDaylight: hours.some(({ weather }) => isDaylight(weather)),
  };
}

export const fromMorning = (hours: readonly Hour[], timeZone: string) =>
  hours.filter(({ time }) => localHour(timeZone, time) >= MORNING_HOUR);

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
