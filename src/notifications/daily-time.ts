/**
 * The dates here carry a time of day in UTC. After a journey Hermes can keep the old time zone of `Date` for weeks,
 * while `Intl` and Android's time dialog have the new one.
 */
import { type DailyTime, QUARTER_HOUR_MINUTES } from './notification-preferences-record';

/** Can roll over into the next day. */
export function roundToQuarterHour(date: Date): Date {
  const rounded = new Date(date);
  const quarters = Math.round(date.getUTCMinutes() / QUARTER_HOUR_MINUTES);
  rounded.setUTCMinutes(quarters * QUARTER_HOUR_MINUTES, 0, 0);
  return rounded;
}

/** Today's date at the given time. */
export function dailyTimeToDate(time: DailyTime): Date {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  const date = new Date();
  date.setUTCHours(hours, minutes, 0, 0);
  return date;
}

export const formatDailyTime = (hour: number, minute: number): DailyTime =>
  [hour, minute].map((part) => String(part).padStart(2, '0')).join(':');

export const dateToDailyTime = (date: Date): DailyTime =>
  formatDailyTime(date.getUTCHours(), date.getUTCMinutes());
