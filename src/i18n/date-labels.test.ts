/*
 * Checks the date and time labels at fixed instants, chosen so that the language, the zone or the
 * hour cycle changes the outcome. The date labels take epoch seconds, hence the `seconds` helper,
 * while `formatLocalizedTime` takes the milliseconds of `Date.parse`. They also differ on an
 * unknown zone: a weekday falls back to the device, a time becomes undefined.
 */
import { dayOfMonthLabels, formatWeekdayShort, isSameLocalDay } from './date-labels';
import { formatLocalizedTime } from './time-labels';

const seconds = (date: string) => Date.parse(date) / 1000;

describe('dayOfMonthLabels', () => {
  // Each date starts at midnight in Oslo, which is 23:00 of the previous day in UTC. Labels that
  // ignored the zone would name February one day late.
  const labels = (...dates: string[]) =>
    dayOfMonthLabels(
      dates.map((date) => ({
        forecastTime: seconds(`${date}T00:00+01:00`),
        dayOfMonthText: date.slice(8),
        monthDayText: date.slice(5),
      })),
      'Europe/Oslo',
    );

  // The last row has the same month a year apart: the year is compared too, so the month is named.
  it.each([
    { run: ['2026-01-30', '2026-01-31', '2026-02-01', '2026-02-02'], expected: ['30', '31', '02-01', '02'] },
    { run: ['2026-02-01', '2026-02-02'], expected: ['01', '02'] },
    { run: ['2025-12-31', '2026-01-01'], expected: ['31', '01-01'] },
    { run: ['2025-01-05', '2026-01-05'], expected: ['05', '01-05'] },
  ])('names the month where a new one begins: $run', ({ run, expected }) => {
    expect(labels(...run)).toEqual(expected);
  });
});

it('compares calendar days in the given zone', () => {
  const [evening, night] = [seconds('2026-03-10T22:30Z'), seconds('2026-03-10T23:30Z')];
  // In Oslo these are 23:30 and 00:30 of the next day, in New York 18:30 and 19:30 of the same
  // day.
  expect(isSameLocalDay(evening, night, 'Europe/Oslo')).toBe(false);
  expect(isSameLocalDay(evening, night, 'America/New_York')).toBe(true);
});

it('formats weekdays in the given language and zone, falling back to the device', () => {
  const time = seconds('2026-03-10T23:30Z');
  expect(formatWeekdayShort(time, { locale: 'de-DE', timeZone: 'Europe/Oslo' })).toBe('Mi');
  expect(formatWeekdayShort(time, { locale: '', timeZone: 'America/New_York' })).toBe('Tue');
  expect(formatWeekdayShort(time, { locale: 'en-US', timeZone: 'Nowhere/Land' })).toBe(
    formatWeekdayShort(time),
  );
});

describe('formatLocalizedTime', () => {
  const afternoon = Date.parse('2026-03-10T17:05Z');
  const midnight = Date.parse('2026-03-10T00:05Z');

  it.each([
    { language: 'en-US', uses24HourClock: undefined, expected: '5:05 PM' },
    { language: '', uses24HourClock: undefined, expected: '5:05 PM' },
    { language: 'de-DE', uses24HourClock: undefined, expected: '17:05' },
    { language: 'en-US', uses24HourClock: true, expected: '17:05' },
    { language: 'de-DE', uses24HourClock: false, expected: '5:05 PM' },
  ])(
    'uses the given hour cycle, or else that of the language: $expected',
    ({ language, uses24HourClock, expected }) => {
      const text = formatLocalizedTime(afternoon, language, { timeZone: 'UTC', uses24HourClock });
      // `Intl` may put a narrow no-break space before PM.
      expect(text?.replace(/\s/g, ' ')).toBe(expected);
    },
  );

  it('follows the device into another zone', () => {
    const device = vi.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions');
    const timeIn = (timeZone: string) => {
      // No zone is passed below, so a zone remembered from the first call would give 18:05 twice.
      device.mockReturnValue({ timeZone } as Intl.ResolvedDateTimeFormatOptions);
      return formatLocalizedTime(afternoon, 'en-GB');
    };
    expect([timeIn('Europe/Oslo'), timeIn('Asia/Dubai')]).toEqual(['18:05', '21:05']);
    device.mockRestore();
  });

  it('shows midnight as hour 0, not 24', () => {
    expect(formatLocalizedTime(midnight, 'en-US', { timeZone: 'UTC', uses24HourClock: true })).toMatch(
      /^0?0:05$/,
    );
  });

  it('gives undefined for an unknown zone or an invalid time', () => {
    expect(formatLocalizedTime(afternoon, 'en-US', { timeZone: 'Nowhere/Land' })).toBeUndefined();
    expect(formatLocalizedTime(afternoon, 'en-US', { timeZone: '' })).toBeUndefined();
    expect(formatLocalizedTime(Number.NaN, 'en-US')).toBeUndefined();
  });
});
