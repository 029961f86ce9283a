/*
 * Checks how air quality days are found by the clock, how the chart's axis is derived from the
 * readings, and how pollutants are ordered. The inputs are small made-up objects with gaps, nulls
 * and shuffled entries, because the functions must cope with incomplete responses and not rely on
 * their order.
 */
import { getAirQualityAxisDomain, getAirQualityDay, orderedPollutants } from './air-quality-days';

const day = (dayStartTime: number, dayEndTime: number) => ({ dayStartTime, dayEndTime });

describe('getAirQualityDay', () => {
  // The days meet exactly: at 24 the first is over and the second has begun, as the end is
  // exclusive.
  const [first, second, third] = [day(0, 24), day(24, 48), day(48, 72)];
  it.each([
    ['today', [first, second], 23, first],
    ['today', [first, second], 24, second],
    ['tomorrow', [third, second, first], 0, second],
    ['tomorrow, after a gap', [first, third], 0, undefined],
    ['tomorrow, without today', [third, second], 0, second],
    ['today, the later of two overlapping days', [first, day(0, 30)], 10, day(0, 30)],
    ['today, among incomplete days', [null, { dayStartTime: null, dayEndTime: 24 }], 10, undefined],
    ['tomorrow, among incomplete days', [first, { dayEndTime: 48 }, null], 10, undefined],
    ['tomorrow, in an empty list', [], 10, undefined],
  ])('finds %s', (name, days, now, expected) => {
    // The first word of the case name picks the day to look for, so a new case must begin with
    // "today" or "tomorrow".
    expect(getAirQualityDay(days, name.startsWith('today') ? 'today' : 'tomorrow', now)).toEqual(expected);
  });
});

describe('getAirQualityAxisDomain', () => {
  // The highest category comes first on purpose of the check: the result is right only if the
  // categories are sorted by rank.
  const ranges = [
    [301, 500],
    [0, 50],
    [51, 100],
    [101, 150],
    [151, 200],
    [201, 300],
  ] as const;
  const categories = ranges.map(([rangeMinimum, rangeMaximum]) => ({
    rank: rangeMinimum,
    rangeMinimum,
    rangeMaximum,
  }));
  // The default of 500 replaces undefined but not null, so a null scale maximum does reach the
  // function.
  const axis = (values: (number | null)[], scaleMaximum: number | null = 500) =>
    getAirQualityAxisDomain(
      { scaleMaximum, categories: [null, ...categories] },
      values.map((value) => ({ reading: { aqi: { value } } })),
    );

  // A worst reading of 75 is in 51 to 100, so the axis ends at 150, the top of the next category,
  // and the anchor is 50, the top of the one below. 420 is in the last category, which has none
  // above it, so the axis stays at 500. 900 exceeds all ranges and counts as the last category
  // too.
  it.each([
    [[20, 50], { maximum: 100, anchor: 50 }],
    [[75, null, 20], { maximum: 150, anchor: 50 }],
    [[420], { maximum: 500, anchor: 300 }],
    [[900], { maximum: 500, anchor: 300 }],
    [[null], { maximum: 500, anchor: null }],
  ])('maps the readings %j to %j', (values, expected) => {
    expect(axis(values)).toEqual(expected);
  });

  it.each([0, null, Infinity])('falls back to 100 for a scale maximum of %s', (scaleMaximum) => {
    expect(axis([40], scaleMaximum)).toEqual({ maximum: 100, anchor: null });
  });
});

it('puts the best known pollutants first, and drops none', () => {
  // Nitrogen dioxide and the null kind share the lowest rank and keep their response order. The
  // null entry in the list is removed, but a pollutant whose kind is null stays.
  const kinds = ['OZONE', 'NITROGEN_DIOXIDE', 'CARBON_MONOXIDE', 'FINE_PARTICULATE_MATTER', null, 'OZONE'];
  const pollutants = [null, ...kinds.map((kind) => ({ kind }))];
  expect(orderedPollutants({ pollutants }).map(({ kind }) => kind)).toEqual([
    'FINE_PARTICULATE_MATTER',
    'OZONE',
    'OZONE',
    'CARBON_MONOXIDE',
    'NITROGEN_DIOXIDE',
    null,
  ]);
  expect(orderedPollutants({})).toEqual([]);
});
