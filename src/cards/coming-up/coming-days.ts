import type { GetDailyForecastQuery } from '@/graphql/generated/graphql';
import type { Hour } from '../shared/hourly-scroll';

type Forecasts = NonNullable<NonNullable<GetDailyForecastQuery['zarvoWeatherData']>['forecasts']>;
export type Day = NonNullable<NonNullable<NonNullable<Forecasts['daily']>['days']>[number]>;

export type ComingDay = {
  day: Day;
  hours: Hour[];
  /** Today is the first day. */
  dayNumber: number;
};
export type TemperatureRange = { allMin: number; allMax: number };

/**
 * The days after today with their hours. Days and hours belong together by their places in the two lists, so an
 * empty entry may go only after they have met.
 */
export const listComingDays = ({ daily, hourly }: Pick<Forecasts, 'daily' | 'hourly'>): ComingDay[] =>
  (daily?.days ?? []).flatMap((day, index) => {
    if (index === 0 || !day) return [];
    const hours = hourly?.days?.[index]?.hours?.filter((hour) => hour !== null) ?? [];
    return [{ day, hours, dayNumber: index + 1 }];
  });

/** The scale that the bars of all days share. */
export function findTemperatureRange(days: ComingDay[]): TemperatureRange {
  const temperatures = days
    .flatMap(({ day }) => [day.lowTemperature?.value, day.highTemperature?.value])
    .filter((temperature) => temperature != null);
  return { allMin: Math.min(...temperatures), allMax: Math.max(...temperatures) };
}
