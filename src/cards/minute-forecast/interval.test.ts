import type { MinuteForecastData, MinuteInterval } from '@/graphql/documents/forecast';
import { barHeight, presentIntervals, stepSelection } from './interval';

it.each([
  [null, 0],
  [-5, 3],
  [0, 3],
  [2, 3],
  [50, 50],
  [150, 150],
])('an intensity of %s gives a bar of %s points', (precipitationIntensityValue, height) => {
  expect(barHeight({ precipitationIntensityValue } as MinuteInterval)).toBe(height);
});

it('drops null intervals', () => {
  const interval = { localTimeText: '9 PM' } as MinuteInterval;
  expect(presentIntervals({ intervals: [null, interval, null] } as MinuteForecastData)).toEqual([interval]);
  expect(presentIntervals({ intervals: null } as MinuteForecastData)).toEqual([]);
});

it('steps within bounds, and starts at either end without a selection', () => {
  const steps = [
    [-1, 1],
    [-1, -1],
    [4, 1],
    [11, 1],
    [0, -1],
  ] as const;
  expect(steps.map(([selected, step]) => stepSelection(selected, step, 12))).toEqual([0, 11, 5, 11, 0]);
});
