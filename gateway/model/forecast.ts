import { createLruCache } from '../lru-cache.ts';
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

type Site = { latitude: number; longitude: number; timeZone: string };

export type Hour = { time: number; weather: Weather };

export type DayForecast = Day &
  SunTimes & {
    hours: Hour[];
    low: number;
    high: number;
    /** The weather that represents the day, from morning to midnight */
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
  /** Consecutive hours, starting with the current one */
  nextHours: (count: number) => Hour[];
  /** The next hour in five-minute steps, starting with the current one */
  nextMinutes: () => Hour[];
};

export const LAST_FORECAST_DAY = 9;

/** Precipitation before this hour does not count towards the day's condition. */
const MORNING_HOUR = 6;
/** Caps the chance of precipitation on a day that counts as dry despite one weak shower. */
const HIGHEST_DRY_CHANCE = 0.4;

const cachedDay = createLruCache<DayForecast>(1000);

/** A place's whole forecast at one moment. Each day is computed once. */
export function forecastOf(site: Site, epochSeconds: number, forced?: ForcedWeather): Forecast {
  const place = weatherOf(site.latitude, site.longitude, forced);
  const observedAt = epochSeconds - (epochSeconds % PRECIPITATION_STEP_SECONDS);

  const daysBetween = (first: number, last: number) =>
    daysFrom(site.timeZone, epochSeconds, first, last).map((day) => {
      const key = `${site.latitude} ${site.longitude} ${forced} ${day.start}`;
      const cached = cachedDay(key, () => describeDay(site, place, day));
      // The index is relative to today, so a cached one goes stale at midnight.
      return cached.index === day.index ? cached : { ...cached, index: day.index };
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

function describeDay(site: Site, place: PlaceWeather, day: Day): DayForecast {
  const hours = Array.from({ length: Math.round((day.end - day.start) / 3600) }, (_, hour) => {
    const time = day.start + hour * 3600;
    return { time, weather: place.overHour(time) };
  });
  const temperatures = hours.map(({ weather }) => weather.temperature);
  const daytime = fromMorning(hours, site.timeZone);
  const typical = typicalWeather(daytime);
  const highestChance = Math.max(...daytime.map(({ weather }) => weather.precipitationChance));
  return {
    ...day,
    ...sunTimes(site.latitude, site.longitude, day.start),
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

/**
 * A representative hour: the third wettest if two hours are wet or one is heavy, else the dry one with the median cloud
 * cover.
 */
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
