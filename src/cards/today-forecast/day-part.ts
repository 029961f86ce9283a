import type { DayPart, Hour, Today } from '@/graphql/documents/forecast';

/**
 * The day part that the first visible hour falls in. At index 0 it is always what is left of today. In polar night and
 * under the midnight sun, tomorrow has no sunrise and begins at `midnight`.
 */
export function chooseDayPart(
  { dayTime, nightTime, tomorrow }: Omit<Today, 'hours'>,
  hours: Hour[],
  firstVisible: number,
  midnight?: number | null,
): DayPart | null {
  const base = dayTime ?? nightTime;
  const time = firstVisible > 0 ? hours[firstVisible]?.forecastTime : null;
  if (!base || time == null) return base;
  const isPast = (start: number | null | undefined) => start != null && time >= start;
  if (tomorrow && isPast(tomorrow.sunriseTime ?? midnight)) return tomorrow;
  return nightTime && isPast(dayTime?.sunsetTime) ? nightTime : base;
}
