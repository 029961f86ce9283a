/*
 * Condenses forecast hours, days or five-minute steps into a single English sentence. For a period
 * or a week, the first question is whether any part of it is wet; dry spells are then described by
 * cloud, wind or temperature trend, wet ones by when the precipitation starts and stops.
 * `precipitationNoun` names the wet weather for all of these. The tests run in order and return at
 * the first match, so later branches rely on what earlier ones have ruled out.
 */
import { conditionOf } from '../model/condition.ts';
import { typicalWeather, type DayForecast, type Hour } from '../model/forecast.ts';
import { localHour } from '../model/local-time.ts';
import type { Weather } from '../model/weather.ts';
import type { ClockTexts } from './clock-texts.ts';
import { capitalised, pick } from './pick.ts';

type TextContext = { clock: ClockTexts; timeZone: string; seed: number };

const isWet = (weather: Weather) => weather.precipitation > 0;
/**
 * An empty list gives NaN, which fails each of the greater-than and less-than tests below.
 */
const average = (numbers: readonly number[]) =>
  numbers.reduce((sum, value) => sum + value, 0) / numbers.length;

/** For example "light rain". */
export function precipitationNoun(weather: Weather): string {
  // A storm takes precedence over the type of precipitation, and sleet has no degrees. For rain,
  // 0.2 is still "light rain", 0.3 and 0.55 are "rain", and 0.6 is "heavy rain". Any type other
  // than snow or sleet is worded as rain.
  const { precipitation, precipitationType } = weather;
  if (conditionOf(weather).sky === 'storm') return 'thunderstorms';
  if (precipitationType === 'sleet') return 'sleet';
  const [light, usual, heavy] =
    precipitationType === 'snow'
      ? ['light snow', 'snow', 'heavy snow']
      : ['light rain', 'rain', 'heavy rain'];
  if (precipitation > 0.55) return heavy!;
  return precipitation > 0.2 ? usual! : light!;
}

function momentText({ clock, timeZone }: TextContext, time: number) {
  const hour = localHour(timeZone, time);
  if (hour === 0) return 'midnight';
  return hour === 12 ? 'noon' : clock.hour(time);
}

/** Summarises these hours in one sentence of about forty characters. */
export function periodHeadline(hours: readonly Hour[], isDay: boolean, context: TextContext): string {
  const first = hours.findIndex(({ weather }) => isWet(weather));
  return first < 0 ? dryHeadline(hours, isDay, context) : wetHeadline(hours, first, isDay, context);
}

function wetHeadline(hours: readonly Hour[], first: number, isDay: boolean, context: TextContext) {
  const last = hours.findLastIndex(({ weather }) => isWet(weather));
  const wet = hours.filter(({ weather }) => isWet(weather));
  // If the hours as a whole are typically dry, the noun is taken from the wet ones alone.
  // Otherwise a short downpour could be named after dry weather, and zero precipitation would read
  // as "light rain".
  const typical = typicalWeather(isWet(typicalWeather(hours)) ? hours : wet);
  const noun = precipitationNoun(typical);
  const Noun = capitalised(noun);
  const begins = momentText(context, hours[first]!.time);
  // The end of the last wet hour, not its start: if that hour begins at 14:00, the text says
  // 15:00.
  const ends = momentText(context, hours[last]!.time + 3600);

  const startsWet = first === 0;
  const endsWet = last === hours.length - 1;
  if (startsWet && endsWet) {
    // Of twelve hours, ten wet ones exceed the limit of 9.6 and read as continuous; nine read as
    // "on and off".
    return wet.length > hours.length * 0.8
      ? pick([`${Noun} through the ${isDay ? 'day' : 'night'}.`, `${Noun}, with few breaks.`], context.seed)
      : pick([`${Noun} on and off.`, `${Noun}, with dry spells between.`], context.seed);
  }
  if (startsWet)
    return pick([`${Noun} until ${ends}, then drier.`, `${Noun}, easing by ${ends}.`], context.seed);
  if (endsWet)
    return pick([`Dry at first, ${noun} from ${begins}.`, `${Noun} from ${begins}.`], context.seed);
  // A single wet hour with dry ones on both sides, since wet edges have returned above.
  if (wet.length === 1) {
    const shower = typical.precipitationType === 'rain' ? 'shower' : 'flurry';
    return pick(
      [`A passing ${shower} around ${begins}.`, `Mostly dry, a ${shower} near ${begins}.`],
      context.seed,
    );
  }
  return pick([`${Noun} from ${begins} until ${ends}.`, `${Noun} at times after ${begins}.`], context.seed);
}

function dryHeadline(hours: readonly Hour[], isDay: boolean, { seed }: TextContext) {
  const clouds = hours.map(({ weather }) => weather.cloudCover);
  // Rounding up lets the halves share the middle hour of an odd count: five hours give the first
  // three and the last three. A single hour forms both halves, so neither is empty.
  const half = Math.ceil(clouds.length / 2);
  const before = average(clouds.slice(0, half));
  const after = average(clouds.slice(-half));
  const cloud = (before + after) / 2;
  const wind = average(hours.map(({ weather }) => weather.wind));
  const breeze = wind > 8 ? 'a strong wind' : wind > 4.5 ? 'a fresh breeze' : 'hardly any wind';

  if (hours[0]!.weather.fog > 0.5 && hours.at(-1)!.weather.fog < 0.3) {
    return pick(['Fog at first, then it brightens.', 'Early fog lifts to a brighter day.'], seed);
  }
  // Night has to return before the trend tests below, whose sentences speak of sunshine.
  if (!isDay) {
    if (cloud < 0.25) return pick([`Clear skies and ${breeze}.`, 'A clear night, good for stars.'], seed);
    if (cloud < 0.65) return pick([`Some clouds and ${breeze}.`, 'Clouds come and go. It stays dry.'], seed);
    return pick([`Cloudy and dry, with ${breeze}.`, 'Clouds linger, but it stays dry.'], seed);
  }
  // Cloud cover that averages 0.8 in the first half and 0.4 in the second counts as clearing.
  // Smaller changes fall through to the overall average.
  if (before - after > 0.3) {
    return pick(['Clouds part for a sunny end.', 'Grey at first, then sunshine.'], seed);
  }
  if (after - before > 0.3) {
    return pick(['A bright start, then more clouds.', 'Sun first, clouds later. Dry.'], seed);
  }
  if (cloud < 0.2) {
    return pick(
      [`Plenty of sun and ${breeze}.`, 'Blue skies from start to finish.', 'Sunshine all day long.'],
      seed,
    );
  }
  if (cloud < 0.6) {
    return pick([`Sunny spells and ${breeze}.`, 'Sun and clouds take turns. Dry.'], seed);
  }
  return pick([`Cloudy but dry, with ${breeze}.`, 'A quiet, grey day without rain.'], seed);
}

/** The week after today. */
export function weekHeadline(days: readonly DayForecast[], { clock, seed }: TextContext): string {
  const week = days.filter(({ index }) => index >= 1 && index <= 7);
  // Noon, 43,200 seconds into the day, keeps the weekday right even if a clock change shifts the
  // local time by an hour.
  const weekday = (day: DayForecast) => clock.englishWeekday(day.start + 43_200);
  const firstWet = week.findIndex(({ typical }) => isWet(typical));
  if (firstWet < 0) {
    // Compares the average high of the last three days with that of the first three: from 12 to 16
    // degrees is a warming of 4, enough for "getting warmer".
    const warming =
      average(week.slice(-3).map((day) => day.high)) - average(week.slice(0, 3).map((day) => day.high));
    if (warming > 3)
      return pick(['Dry all week and getting warmer.', 'Settled, and warmer by the day.'], seed);
    if (warming < -3) return pick(['Dry, with cooler days ahead.', 'Settled, but turning cooler.'], seed);
    return pick(
      ['A dry, settled week ahead.', 'Calm weather, day after day.', 'Dry, with little change in sight.'],
      seed,
    );
  }
  const noun = precipitationNoun(week[firstWet]!.typical);
  if (week.filter(({ typical }) => isWet(typical)).length >= 5) {
    return pick(['Unsettled, wet on most days.', 'Few dry days this week.'], seed);
  }
  if (firstWet === 0) {
    // At most four days are wet here, so a full week of seven has a dry one to find. The `!`
    // depends on that.
    const dry = week.find(({ typical }) => !isWet(typical))!;
    return pick(
      [
        `${capitalised(noun)} first, drier from ${weekday(dry)}.`,
        `${capitalised(noun)} soon, a break on ${weekday(dry)}.`,
      ],
      seed,
    );
  }
  if (firstWet === 1) return `A dry day tomorrow, then ${noun}.`;
  // `firstWet` is at least 2 here, so the day before it exists and is dry. If Thursday is the
  // first wet day, the texts say "Dry until Wednesday" or "rain on Thursday".
  return pick(
    [
      `Dry until ${weekday(week[firstWet - 1]!)}, then ${noun}.`,
      `Dry for now, ${noun} on ${weekday(week[firstWet]!)}.`,
    ],
    seed,
  );
}

/** Summarises the five-minute steps of the next hour. Null if all are dry. */
export function nextHourHeadline(minutes: readonly Hour[]): string | null {
  const rain = minutes.map(({ weather }) => weather.precipitation);
  const highest = Math.max(...rain);
  if (highest === 0) return null;
  // The noun comes from the wettest step, so a shower that builds up is named by its peak and not
  // by its first drops.
  const noun = capitalised(precipitationNoun(minutes[rain.indexOf(highest)]!.weather));
  const [first, last] = [rain[0]!, rain.at(-1)!];
  // Steps are five minutes apart: with two dry steps before the first wet one, the rain starts in
  // 10 minutes.
  if (first === 0) return `${noun} starting in ${rain.findIndex((value) => value > 0) * 5} minutes.`;
  // It is wet now, so the first dry step marks the end, even if rain returns later in the hour.
  if (rain.includes(0)) return `${noun}, ending in about ${rain.indexOf(0) * 5} minutes.`;
  // Every step is wet from here on, and only the two ends are compared: from 1.0 to 0.5 is easing,
  // from 0.5 to 0.9 is growing stronger.
  if (last < first * 0.6) return `${noun}, easing within the hour.`;
  if (last > first * 1.6) return `${noun}, growing stronger.`;
  return `${noun} for the next hour.`;
}
