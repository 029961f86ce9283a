import type { DetailsDay, DetailsHour, DetailsHourlyDay } from '@/graphql/documents/condition-details';
import { HOUR_SECONDS } from '../../hourly-chart/hourly-points';
import { isFiniteNumber } from '../../numbers';

export type SunTimes = Pick<DetailsDay, 'sunriseTime' | 'sunriseTimeText' | 'sunsetTime' | 'sunsetTimeText'>;

type TimedHour = DetailsHour & { forecastTime: number };

export type UvDaylightWindow = {
  hours: TimedHour[];
  firstLabel: string | null;
  lastLabel: string | null;
  /** The first hour is the slot of the sunrise. */
  showsSunrise: boolean;
  /** The last hour is the slot of the sunset. */
  showsSunset: boolean;
};

const isTimed = (hour: DetailsHour | null): hour is TimedHour => isFiniteNumber(hour?.forecastTime);

/** Rounds to the hourly grid through `anchor`: in India, say, local hours do not start at whole UTC hours. */
export const roundToNearestHour = (time: number, anchor = 0): number =>
  Math.round((time - anchor) / HOUR_SECONDS) * HOUR_SECONDS + anchor;

export const isSunKnown = (
  sunTimes: SunTimes | null | undefined,
): sunTimes is SunTimes & { sunriseTime: number; sunsetTime: number } =>
  isFiniteNumber(sunTimes?.sunriseTime) && isFiniteNumber(sunTimes.sunsetTime);

type DaylightOptions = {
  hours: readonly (DetailsHour | null)[];
  sunTimes: SunTimes | null | undefined;
  isToday: boolean;
  nowSeconds: number;
};

/** The hours from sunrise to sunset, or all of them without sun times; for today, only those not yet ended. */
export function getUvDaylightWindow({
  hours,
  sunTimes,
  isToday,
  nowSeconds,
}: DaylightOptions): UvDaylightWindow {
  const timed = hours.filter(isTimed);
  const anchor = timed[0]?.forecastTime;
  const sunriseSlot = isSunKnown(sunTimes) ? roundToNearestHour(sunTimes.sunriseTime, anchor) : -Infinity;
  const sunsetSlot = isSunKnown(sunTimes) ? roundToNearestHour(sunTimes.sunsetTime, anchor) : Infinity;
  const daylight = timed.filter(({ forecastTime }) => {
    const hasEnded = isToday && forecastTime + HOUR_SECONDS <= nowSeconds;
    return !hasEnded && sunriseSlot <= forecastTime && forecastTime <= sunsetSlot;
  });

  const [first, last] = [daylight[0], daylight.at(-1)];
  const showsSunrise = first?.forecastTime === sunriseSlot;
  const showsSunset = last?.forecastTime === sunsetSlot;
  return {
    hours: daylight,
    firstLabel: (showsSunrise && sunTimes?.sunriseTimeText) || first?.timeText || null,
    lastLabel: (showsSunset && sunTimes?.sunsetTimeText) || last?.timeText || null,
    showsSunrise,
    showsSunset,
  };
}

export const isAfterSunset = (
  day: DetailsHourlyDay | null | undefined,
  sunTimes: SunTimes | null | undefined,
  now: number,
): boolean => Boolean(day?.hours?.some(isTimed)) && now > (sunTimes?.sunsetTime ?? Infinity);
