/*
 * Checks quarter-hour rounding just below and just above a tipping point, with the carry into the
 * next hour and past midnight.
 */
import { dailyTimeToDate, dateToDailyTime, roundToQuarterHour } from './daily-time';

// Whatever zone `Date` has, it must not take part.
beforeAll(() => void vi.stubEnv('TZ', 'America/New_York'));

it.each([
  ['07:07', '07:00'],
  ['07:08', '07:15'],
  ['07:22', '07:15'],
  ['07:23', '07:30'],
  ['07:52', '07:45'],
  ['07:53', '08:00'],
  ['23:53', '00:00'],
])('rounds %s to %s', (time, expected) => {
  const date = dailyTimeToDate(time);
  expect(dateToDailyTime(roundToQuarterHour(date))).toBe(expected);
  // Rounding works on a copy, so the date passed in keeps its time.
  expect(dateToDailyTime(date)).toBe(time);
  expect(date.toISOString()).toContain(`T${time}:00`);
});
