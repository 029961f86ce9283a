import { getBarHeightPercent, getPeakBarHeightPercent } from './bar-geometry';
import { getDefaultHourlySelection, getHourlyAxisLabelIndices } from './hourly-points';

const at = (...hours: (number | null)[]) =>
  hours.map((hour) => ({ time: hour === null ? null : hour * 3600 }));
const firstHours = (length: number) => at(...Array(length).keys());

it.each([
  [5, [0, 20], 0, 25],
  [-1, [0, 20], 0, 0],
  [30, [0, 20], 0, 100],
  [0, [0, 10], 10, 10],
  [5, [0, 10], 10, 55],
  [null, [0, 10], 10, 0],
  [5, [5, 5], 10, 0],
] as const)(
  'a value of %s in %j over a baseline of %d is %d percent high',
  (value, domain, baseline, height) => {
    expect(getBarHeightPercent(value, domain, baseline)).toBe(height);
  },
);

it.each([
  [10, 15, 25],
  [10, 10.2, 0],
  [10, 8, 0],
  [0, 5, 21],
  [10, 40, 50],
  [null, 5, 0],
])('a value of %s with a peak of %s has a cap of %d percent', (value, peak, height) => {
  expect(getPeakBarHeightPercent(value, peak, [0, 20], 4)).toBe(height);
});

it.each([
  [firstHours(24), 5, [0, 6, 12, 17, 23]],
  [firstHours(24), 3, [0, 12, 23]],
  [firstHours(6), 5, [0, 1, 3, 4, 5]],
  [firstHours(4), 5, [0, 2, 3]],
  [at(null, 1, null, 3), 5, [1, 3]],
])('spreads the axis labels (%#)', (points, count, indices) => {
  expect([...getHourlyAxisLabelIndices(points, count)]).toEqual(indices);
});

it.each([
  [9, 1, 1],
  [10.5, 1, 1],
  [10.98, 2, 1],
  [11, 2, 2],
  [13, 2, 2],
])('at %d o’clock the nearest point is %d and the current one %d', (hour, nearest, current) => {
  const points = at(null, 10, 11, null);
  expect(getDefaultHourlySelection(points, hour * 3600)).toBe(nearest);
  expect(getDefaultHourlySelection(points, hour * 3600, 'current-hour')).toBe(current);
  expect(getDefaultHourlySelection(at(null), hour * 3600)).toBe(-1);
});
