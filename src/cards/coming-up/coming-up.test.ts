import { type ComingDay, findTemperatureRange, listComingDays } from './coming-days';
import { layOutRangeBar, tempToColor } from './range-bar';
import { computeRowLayout, precipitationFontSize, temperatureFontSize } from './row-layout';

const day = (low: number | null, high: number | null, dayText = '') =>
  ({ dayText, lowTemperature: { value: low }, highTemperature: { value: high } }) as ComingDay['day'];

it('pairs days and hours by position before dropping null entries', () => {
  const hoursOf = (timeText: string) => ({ forecastTime: 0, hours: [null, { timeText }] });
  const days = listComingDays({
    today: { dayTime: {} },
    daily: {
      headlineText: '',
      days: [day(1, 2, 'Today'), day(1, 2, 'Wed'), null, day(1, 2, 'Fri'), day(1, 2, 'Sat')],
    },
    hourly: { days: [hoursOf('today'), null, hoursOf('Thu'), hoursOf('Fri')] },
  } as Parameters<typeof listComingDays>[0]);
  expect(
    days.map(({ day: { dayText }, hours, dayNumber }) => [dayText, hours.map((h) => h.timeText), dayNumber]),
  ).toEqual([
    ['Wed', [], 2],
    ['Fri', ['Fri'], 4],
    ['Sat', [], 5],
  ]);
  expect(listComingDays({ daily: null, today: null, hourly: null })).toEqual([]);
});

it.each([
  [null, ['Today', 'Wed']],
  [{ dayTime: null, nightTime: null }, ['Today', 'Wed']],
  [{ dayTime: null, nightTime: {} }, ['Wed']],
])('begins with today unless that has its own card: %j', (today, expected) => {
  const daily = { headlineText: '', days: [day(1, 2, 'Today'), day(1, 2, 'Wed')] };
  const days = listComingDays({ daily, today, hourly: null } as Parameters<typeof listComingDays>[0]);
  expect(days.map((coming) => coming.day.dayText)).toEqual(expected);
});

it('pairs days and hours by time when the lists begin on different days', () => {
  const days = listComingDays({
    today: { dayTime: {} },
    daily: { days: [1, 2, 3, 4].map((forecastTime) => ({ forecastTime })) },
    hourly: {
      days: [2, 3, 5, 6].map((time) => ({ forecastTime: time, hours: [{ timeText: `day ${time}` }] })),
    },
  } as Parameters<typeof listComingDays>[0]);
  expect(days.map(({ hours }) => hours[0]?.timeText)).toEqual(['day 2', 'day 3', undefined]);
});

it('ignores missing temperatures in the shared range', () => {
  const days = [day(null, 9), day(-3, 4), day(2, null)].map((one) => ({ day: one }) as ComingDay);
  expect(findTemperatureRange(days)).toEqual({ allMin: -3, allMax: 9 });
});

const scale = { allMin: 0, allMax: 100 };

it.each([
  ['from low to high', day(20, 60), { start: 20, length: 40 }],
  ['at least a tenth long', day(50, 52), { start: 50, length: 10 }],
  ['never past the end', day(95, 96), { start: 95, length: 5 }],
])('lays out a bar %s', (_, one, expected) => {
  expect(layOutRangeBar(one, scale, 'METRIC')).toMatchObject(expected);
});

it('has no bar when a temperature is missing, and a short one for an empty range', () => {
  expect(layOutRangeBar(day(null, 5), scale, 'METRIC')).toBeNull();
  expect(layOutRangeBar(day(7, 7), { allMin: 7, allMax: 7 }, 'METRIC')).toMatchObject({
    start: 0,
    length: 10,
  });
});

it('colours a bar by the mean of low and high, in any unit system', () => {
  const colorOf = (low: number, high: number, unit: 'IMPERIAL' | 'UK_HYBRID') =>
    layOutRangeBar(day(low, high), scale, unit)?.color;
  expect(colorOf(50, 70, 'IMPERIAL')).toBe('rgb(164, 191, 119)');
  expect(colorOf(20, 30, 'UK_HYBRID')).toBe('rgb(240, 173, 76)');
  expect([-10, 0, 130].map(tempToColor)).toEqual(['#9a8fe0', '#9a8fe0', '#d44d1a']);
});

it.each([
  [600, 1, false, 96],
  [384, 1, false, 88],
  [374, 1, false, 78],
  [320, 1, false, 24],
  [300, 1, false, 0],
  [280, 1, true, 72],
  [230, 1, true, 0],
  [384, 1.3, false, 32.2],
  [374, 1.5, false, 0],
  [384, 2, true, 70],
  [384, 3, true, 70],
])('a row %s wide at font scale %s: compact %s, track %s', (width, fontScale, isCompact, trackWidth) => {
  const layout = computeRowLayout(width, fontScale);
  expect(layout.compact).toBe(isCompact);
  expect(layout.trackWidth).toBeCloseTo(trackWidth, 5);
});

it('shrinks what is wider than its column, and the temperatures of all rows alike', () => {
  expect(['30', '100'].map(precipitationFontSize)).toEqual([16, 13]);
  const temperatures = ['-9°', '25\u00a0°', '104°', '-12°', '-12\u00a0°'];
  expect(temperatures.map(temperatureFontSize)).toEqual([16, 16, 14, 14, 13]);
  expect(computeRowLayout(384, 1, ['-9°', '-12°', '-8°']).tempFontSize).toBe(14);
});
