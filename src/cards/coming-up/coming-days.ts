import type { Day, Forecasts, Hour } from '@/graphql/documents/forecast';

export type ComingDay = {
  day: Day;
  hours: Hour[];
  /** Today is day 1. */
  dayNumber: number;
};
export type TemperatureRange = { allMin: number; allMax: number };

/** The lists can stem from different responses, so they match by time. Position is the fallback without one. */
function findHours({ forecastTime }: Day, index: number, hourly: Forecasts['hourly']): Hour[] {
  const hourlyDays = hourly?.days ?? [];
  const atTime = hourlyDays.find((other) => forecastTime != null && other?.forecastTime === forecastTime);
  const isOtherDay = forecastTime != null && hourlyDays[index]?.forecastTime != null;
  const match = atTime ?? (isOtherDay ? null : hourlyDays[index]);
  return match?.hours?.filter((hour) => hour !== null) ?? [];
}

/** The days after today. When today has no card of its own, it is the first of them. */
export function listComingDays(
  { daily, today, hourly }: Omit<Forecasts, '__typename'>,
  isTodayAwaited = false,
): ComingDay[] {
  const firstIndex = today?.dayTime || today?.nightTime || isTodayAwaited ? 1 : 0;
  return (daily?.days ?? []).flatMap((day, index) =>
    day && index >= firstIndex ? [{ day, hours: findHours(day, index, hourly), dayNumber: index + 1 }] : [],
  );
}

/** The scale that the bars of all days share. */
export function findTemperatureRange(days: ComingDay[]): TemperatureRange {
  const temperatures = days
    .flatMap(({ day }) => [day.lowTemperature?.value, day.highTemperature?.value])
    .filter((temperature) => temperature != null);
  return { allMin: Math.min(...temperatures), allMax: Math.max(...temperatures) };
}
