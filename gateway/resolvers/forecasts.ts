/*
 * Shapes one place's forecast into four views: the next minutes, a list of days, today in parts,
 * and hours grouped by day. The views draw on the same forecast in the context and share helpers
 * for hour entries, sun times and headlines, so a value reads alike in each. Nested texts and
 * details are mostly functions that run when called. The seed in the context, shifted by the day's
 * index, selects the wording.
 */
import { conditionOf } from '../model/condition.ts';
import {
  fromMorning,
  LAST_FORECAST_DAY,
  typicalWeather,
  type DayForecast,
  type Hour,
} from '../model/forecast.ts';
import type { DateFormat } from '../wording/clock-texts.ts';
import { daySummaries, type SummaryKind } from '../wording/day-summaries.ts';
import { precipitationNoun, nextHourHeadline, periodHeadline, weekHeadline } from '../wording/headlines.ts';
import { chance, speedUnitOf, temperature, type SpeedUnit } from '../wording/measurements.ts';
import { capitalised } from '../wording/pick.ts';
import type { PlaceContext } from './context.ts';
import { moonOf, moonSummary } from './moon.ts';
import { humidity, uvIndex, visibility, wind, withSource } from './readings.ts';

type DayRange = { fromDay?: number | null; toDay?: number | null };
type HourOptions = { insertSunEvents?: boolean | null };

/**
 * The week's headline covers days 0 to 7 whatever range is requested, so it stays the same when a
 * client asks for fewer days.
 */
export function forecasts(context: PlaceContext) {
  return {
    minute: () => minuteForecast(context),
    daily: (range: DayRange) => ({
      headlineText: () => weekHeadline(context.forecast.days(0, 7), headlineContext(context, 0)),
      days: daysOf(context, range).map((day) => dailyDay(day, context)),
    }),
    today: (options: HourOptions) => todayForecast(context, options),
    hourly: ({ insertSunEvents, ...range }: DayRange & HourOptions) => ({
      days: daysOf(context, range).map((day) => ({
        forecastTime: day.start,
        // Only the day itself is passed for sun events, because its hours cannot contain another
        // day's sunrise or sunset.
        hours: () => hourList(day.hours, [day], context, insertSunEvents),
      })),
    }),
  };
}

/**
 * Both ends are inclusive. A missing end means the full extent and one out of range is pulled in:
 * from -2 to null becomes 0 to LAST_FORECAST_DAY.
 */
function daysOf({ forecast }: PlaceContext, { fromDay, toDay }: DayRange) {
  const clampDay = (index: number) => Math.min(LAST_FORECAST_DAY, Math.max(0, index));
  return forecast.days(clampDay(fromDay ?? 0), clampDay(toDay ?? LAST_FORECAST_DAY));
}

const headlineContext = ({ clock, place, seed }: PlaceContext, dayIndex: number) => ({
  clock,
  timeZone: place.timeZone,
  seed: seed + dayIndex,
});

/**
 * A day without a sunrise or sunset has null for it, and that must not reach the clock as a time.
 */
const sunTexts = (times: { sunrise: number | null; sunset: number | null }, { clock }: PlaceContext) => ({
  sunriseTime: times.sunrise,
  sunriseTimeText: times.sunrise === null ? null : clock.time(times.sunrise),
  sunsetTime: times.sunset,
  sunsetTimeText: times.sunset === null ? null : clock.time(times.sunset),
});

function dailyDay(day: DayForecast, context: PlaceContext) {
  const { clock, units, place } = context;
  const condition = conditionOf(day.typical, day.hasDaylight);
  // Day names and dates are taken at noon, 12 hours after the start, so an hour's clock change
  // cannot push them into a neighbouring day.
  const noon = day.start + 43_200;
  return {
    forecastTime: day.start,
    dayText: day.index === 0 ? 'Today' : clock.shortWeekday(noon),
    headlineText: () =>
      periodHeadline(
        fromMorning(day.hours, place.timeZone),
        day.hasDaylight,
        headlineContext(context, day.index),
      ),
    dateText: ({ format }: { format?: DateFormat | null }) => clock.date(noon, format ?? 'WEEKDAY_MONTH_DAY'),
    ...sunTexts(day, context),
    lowTemperature: temperature(day.low, units),
    highTemperature: temperature(day.high, units),
    conditionIconName: condition.icon,
    conditionText: condition.text,
    precipitationProbability: chance(day.precipitationChance),
    // MOON is handled apart because its text needs the place and clock, while the other kinds are
    // looked up in daySummaries.
    summary: ({ kind }: { kind: SummaryKind }) =>
      withSource(
        kind === 'MOON'
          ? moonSummary(day, context)
          : daySummaries[kind](day, { units, seed: context.seed + day.index, hourText: clock.hour }),
        context,
      ),
    ...moonOf(day, context),
  };
}

/** The start of the night part on a day without a sunset. */
const EVENING_HOUR = 18;

/**
 * Today in two parts. The day part ends at sunset, the night at the next sunrise. Before dawn the coming day is first.
 */
function todayForecast(context: PlaceContext, { insertSunEvents }: HourOptions) {
  const { forecast, epochSeconds } = context;
  const [today, tomorrow] = forecast.days(0, 1) as [DayForecast, DayForecast];
  // The sun may not set or rise at all on a day; fixed hours then divide day from night, 18 hours
  // after the start of today and 6 after that of tomorrow.
  const nightBegins = today.sunset ?? today.start + EVENING_HOUR * 3600;
  const nightEnds = tomorrow.sunrise ?? tomorrow.start + 6 * 3600;
  const both = [...today.hours, ...tomorrow.hours];
  // Takes each hour that overlaps the span, even partly. With sunset at 19:30 the 19:00 hour
  // belongs to both the day and the night part.
  const between = (from: number, to: number) => both.filter(({ time }) => time + 3600 > from && time < to);
  // Hours before this one are left out of today's parts, so their headline and condition describe
  // what is still to come.
  const hourStart = forecast.nextHours(1)[0]!.time;
  return {
    dayTime:
      epochSeconds < nightBegins
        ? dayPart('Today', today, between(hourStart, nightBegins), true, today, context)
        : null,
    nightTime: dayPart(
      'Tonight',
      today,
      between(Math.max(hourStart, nightBegins), nightEnds),
      false,
      { sunrise: tomorrow.sunrise, sunset: null },
      context,
    ),
    tomorrow: dayPart(
      'Tomorrow',
      tomorrow,
      fromMorning(tomorrow.hours, context.place.timeZone),
      true,
      tomorrow,
      context,
    ),
    // Both days are needed here, as 24 hours from now usually run past midnight and may include
    // tomorrow's sunrise.
    hours: () => hourList(forecast.nextHours(24), [today, tomorrow], context, insertSunEvents),
  };
}

/**
 * Builds one part from its own hours, while the moon comes from the day. The sun times are passed
 * separately because the night shows tomorrow's sunrise and no sunset. The hours must not be
 * empty: a night's range is their minimum and maximum, which would be infinite.
 */
function dayPart(
  dayText: string,
  day: DayForecast,
  hours: readonly Hour[],
  isDay: boolean,
  sun: { sunrise: number | null; sunset: number | null },
  context: PlaceContext,
) {
  const { units } = context;
  const temperatures = hours.map(({ weather }) => weather.temperature);
  const condition = conditionOf(typicalWeather(hours), isDay);
  return {
    forecastTime: day.start,
    dayText,
    headlineText: () => periodHeadline(hours, isDay, headlineContext(context, day.index)),
    conditionIconName: condition.icon,
    conditionText: condition.text,
    // The day part uses the same range as the daily list.
    lowTemperature: temperature(isDay ? day.low : Math.min(...temperatures), units),
    highTemperature: temperature(isDay ? day.high : Math.max(...temperatures), units),
    ...sunTexts(sun, context),
    ...moonOf(day, context),
  };
}

/** The hours in order, optionally with sunrise and sunset inserted. */
function hourList(
  hours: readonly Hour[],
  days: readonly DayForecast[],
  context: PlaceContext,
  insertSunEvents: boolean | null | undefined,
) {
  // The time is kept beside each entry as a sort key for the sun events.
  const entries = hours.map((hour) => ({ time: hour.time, entry: hourEntry(hour, context) }));
  if (insertSunEvents) {
    for (const [name, time] of days.flatMap((day) => [
      ['Sunrise', day.sunrise] as const,
      ['Sunset', day.sunset] as const,
    ])) {
      // Finds the hour during which the event happens. An event outside the list is skipped, such
      // as this morning's sunrise in a list that starts in the afternoon.
      const hour = hours.find((each) => time !== null && each.time <= time && time < each.time + 3600);
      if (time === null || !hour) continue;
      const sunEvent = {
        forecastTime: time,
        timeText: context.clock.time(time),
        conditionIconName: name,
        conditionText: name,
      };
      // The event borrows temperature and the other details from its hour and replaces time, icon
      // and text. The extra half second affects only the sort key and puts an event exactly on the
      // hour after that hour's entry.
      entries.push({ time: time + 0.5, entry: { ...hourEntry(hour, context), ...sunEvent } });
    }
    // Events were appended at the end, so the list has to be put back in order of time.
    entries.sort((a, b) => a.time - b.time);
  }
  return entries.map(({ entry }) => entry);
}

function hourEntry({ time, weather }: Hour, { clock, units }: PlaceContext) {
  const condition = conditionOf(weather);
  return {
    forecastTime: time,
    timeText: clock.hour(time),
    conditionIconName: condition.icon,
    conditionText: condition.text,
    temperature: temperature(weather.temperature, units),
    precipitationProbability: chance(weather.precipitationChance),
    humidity: () => humidity(weather),
    dewPoint: () => temperature(weather.dewPoint, units),
    uvIndex: () => uvIndex(weather),
    visibility: () => visibility(weather, units),
    // A unit given in the input wins over the one that belongs to the place's unit system.
    wind: ({ input }: { input?: { unit?: SpeedUnit | null } | null }) =>
      wind(weather, input?.unit ?? speedUnitOf(units)),
  };
}

/**
 * Upper limits, exclusive and ascending: 0.33 is already MODERATE, 0.67 is HEAVY, and Infinity
 * catches the rest.
 */
const intensities = [
  [0.33, 'LIGHT'],
  [0.67, 'MODERATE'],
  [Infinity, 'HEAVY'],
] as const;

/**
 * Null when there is no headline for the next hour, so no intervals are built either.
 */
function minuteForecast({ forecast, clock }: PlaceContext) {
  const minutes = forecast.nextMinutes();
  const headline = nextHourHeadline(minutes);
  if (!headline) return null;
  // The icon shows the wettest step; of equal ones the earliest is kept, because the comparison is
  // strict.
  const wettest = minutes.reduce((a, b) => (b.weather.precipitation > a.weather.precipitation ? b : a));
  return {
    descriptionText: headline,
    conditionIconName: conditionOf(wettest.weather).icon,
    intervals: minutes.map(({ time, weather }, step) => {
      // Steps are five minutes apart, so step 3 has offset 15. A precipitation of 0.5 becomes the
      // value 50 and MODERATE, while exactly 0 is NONE and "Dry".
      const { precipitation, precipitationType } = weather;
      const isDry = precipitation === 0;
      return {
        minuteOffset: step * 5,
        precipitationIntensityValue: Math.round(precipitation * 100),
        precipitationIntensity: isDry ? 'NONE' : intensities.find(([below]) => precipitation < below)![1],
        precipitationType: precipitationType.toUpperCase(),
        localTimeText: clock.time(time),
        descriptionText: isDry ? 'Dry' : capitalised(precipitationNoun(weather)),
        conditionIconName: conditionOf(weather).icon,
      };
    }),
  };
}
