/*
 * Turns a stored daily time into a localized label, formatted in UTC whatever the device's zone.
 */
import { useLocalizedTimeFormat } from '@/i18n';
import { dailyTimeToDate } from '@/notifications/daily-time';
import type { DailyTime } from '@/notifications/notification-preferences-record';

export const useDailyTimeLabel = (time: DailyTime): string | undefined =>
  useLocalizedTimeFormat(dailyTimeToDate(time), { timeZone: 'UTC' });
