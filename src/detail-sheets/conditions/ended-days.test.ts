/*
 * Checks which days dropEndedDays keeps as time passes, on a clock whose first day starts at
 * second 0.
 */
import { type DatedDay, dropEndedDays } from './ended-days';

const HOUR = 3600;
/**
 * The extra hours move the start of a day and so change the length of the one before: day(1, 1)
 * starts at hour 25, day(1, -1) at hour 23.
 */
const day = (index: number, extraHours = 0) => ({ forecastTime: (index * 24 + extraHours) * HOUR });
const [first, second, third] = [day(0), day(1), day(2)];

it.each<[string, DatedDay[], number, DatedDay[]]>([
  ['a moment before midnight', [first, second], 24 * HOUR - 1, [first, second]],
  ['at midnight', [first, second], 24 * HOUR, [second]],
  ['a day that is missing still counts', [first, null, third], 25 * HOUR, [null, third]],
  ['the end of a day of 25 hours', [first, day(1, 1)], 24.5 * HOUR, [first, day(1, 1)]],
  ['the end of a day of 23 hours', [first, day(1, -1)], 23 * HOUR, [day(1, -1)]],
  ['after the last day', [first, second], 48 * HOUR, []],
  ['with the clock set back', [second, third], 0, [second, third]],
  ['without any time', [null, { forecastTime: null }], HOUR, [null, { forecastTime: null }]],
])('%s', (_, days, now, upcoming) => {
  expect(dropEndedDays(days, now)).toEqual(upcoming);
});
