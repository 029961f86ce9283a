/*
 * Checks what the share cards print: hourly slots, day rows, the colour band and the place name.
 * The fixtures start at midnight UTC on a Tuesday and are complete by default, so a test states
 * just the fields it changes. Incomplete entries are where the cards differ, as hours are replaced
 * by later ones and days are not.
 */
import { fiveDayCardBand, todayCardBand } from './card-bands';
import {
  buildFiveDayRows,
  buildTodaySlots,
  isTodayCardNumbered,
  type ShareDay,
  type ShareHour,
  shareLocationName,
} from './card-model';

const HOUR = 3600;
const DAY = 24 * HOUR;
/** A Tuesday, in UTC. */
const MIDNIGHT = Date.UTC(2026, 3, 14) / 1000;

/**
 * The text is rounded and the value is not, so 51.9 prints as 52 and the two can fall on different
 * sides of a band limit.
 */
const measure = (value: number) => ({ value, valueText: String(Math.round(value)) });

const hourAt = (hour: number, fields?: ShareHour): ShareHour => ({
  forecastTime: MIDNIGHT + hour * HOUR,
  timeText: `${hour}h`,
  conditionIconName: 'Rain',
  temperature: measure(0),
  ...fields,
});

/**
 * `changes` is keyed by day index, with 0 for Tuesday.
 */
const week = (changes: Record<number, ShareDay> = {}): ShareDay[] =>
  Array.from({ length: 7 }, (_, day) => ({
    forecastTime: MIDNIGHT + day * DAY,
    lowTemperature: measure(42),
    highTemperature: measure(62),
    ...changes[day],
  }));

it('takes the next four complete hours, without sun events', () => {
  const hours = [
    hourAt(10),
    hourAt(11, { precipitationProbability: measure(25) }),
    hourAt(11.5, { conditionIconName: 'Sunset' }),
    hourAt(12, { temperature: null }),
    hourAt(13, { timeText: null }),
    hourAt(14, { forecastTime: null }),
    hourAt(15, { precipitationProbability: measure(30), conditionText: 'Light\nrain' }),
    ...[16, 17, 18].map((hour) => hourAt(hour)),
  ];
  // One second past ten, so the ten o'clock entry is already over. The sunset and the hours 12 to
  // 14, which each lack a field, are passed over, and 18 is beyond the fourth slot.
  const slots = buildTodaySlots(hours, MIDNIGHT + 10 * HOUR + 1);
  expect(slots.map(({ time, condition, precip }) => [time, condition, precip])).toEqual([
    ['11h', 'Rain', null],
    ['15h', 'Light rain', '30%'],
    ['16h', 'Rain', null],
    ['17h', 'Rain', null],
  ]);
  expect(['0', '', null].map((text) => isTodayCardNumbered(text, slots))).toEqual([true, false, false]);
  // Three slots are too few, even with a current temperature.
  expect(isTodayCardNumbered('0', slots.slice(1))).toBe(false);
});

it.each<[string, ShareDay[], string, string]>([
  ['a full week', week(), 'UTC', 'Today Wed Thu Fri Sat'],
  ['a first day that is over at the place', week(), 'Asia/Tokyo', 'Tue Wed Thu Fri Sat'],
  ['a day without a high', week({ 1: { highTemperature: null } }), 'UTC', 'Today Thu Fri Sat'],
  ['a day without a time', week({ 0: { forecastTime: null } }), 'UTC', 'Wed Thu Fri Sat'],
])('labels the rows of %s', (_, days, timeZone, labels) => {
  // At 20:00 UTC it is 05:00 on Wednesday in Tokyo, so the first row is called Tue there. A day
  // dropped from the first five is not replaced by Sunday, which leaves four rows.
  const rows = buildFiveDayRows(days, { locale: 'en-US', timeZone }, 'Today', MIDNIGHT + 20 * HOUR);
  expect(rows.map(({ label }) => label).join(' ')).toBe(labels);
});

it.each([
  [measure(22), 'metric', 'mild'],
  [measure(22.3), 'uk', 'warm'],
  [measure(11.1), 'metric', 'cold'],
  [measure(72), 'imperial', 'warm'],
  [measure(51.9), 'imperial', 'cold'],
  [{ value: 90, valueText: '–' }, 'imperial', 'mild'],
  [{ value: null, valueText: '90' }, 'imperial', 'warm'],
] as const)('bands %o in %s units as %s', (temperature, unit, band) => {
  // 11.1 °C is 51.98 °F and so just cold. The dash gives the neutral band despite its value of 90,
  // and a missing value falls back to the text.
  expect(todayCardBand(temperature, unit)).toBe(band);
});

it('picks the band from the mean of the first five days', () => {
  const colder = { lowTemperature: measure(41) };
  // The five means of 42 and 62 are 52, exactly the lower limit of mild. The colder day has index
  // 5 and is the sixth, so it does not count.
  expect(fiveDayCardBand(week({ 5: colder }), 'imperial')).toBe('mild');
  // The fifth day's mean is now 51.5, which pulls the average down to 51.9.
  expect(fiveDayCardBand(week({ 4: colder }), 'imperial')).toBe('cold');
  expect(fiveDayCardBand(week({ 4: colder, 2: { highTemperature: null } }), 'imperial')).toBe('mild');
});

const inCalifornia = { town: { name: 'Napa' }, region: { code: 'CA' }, country: { code: 'US' } };

it.each([
  [{ ...inCalifornia, name: 'Vineyard', type: 'POI' }, 'Napa, CA'],
  [{ ...inCalifornia, name: '94558', type: 'POSTAL_CODE', town: { name: '' } }, '94558, CA'],
  [{ ...inCalifornia, name: 'Soho', type: 'SUBURB', country: { code: 'GB' } }, 'Soho'],
  [inCalifornia, ''],
])('names %o "%s"', (location, name) => {
  // A point of interest gives way to its town, while a postal code with a blank town name and a
  // suburb keep their own names. A town is not enough when the location itself has no name.
  expect(shareLocationName(location)).toBe(name);
});
