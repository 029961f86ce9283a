import { isFiniteNumber } from '../numbers';

/** One hour of a chart. */
export type HourlyBarPoint = {
  id: string;
  /** The start of the hour, in epoch seconds. */
  time: number | null;
  timeLabel: string | null;
  value: number | null;
  /** Shown as a lighter cap on the bar. */
  peakValue?: number | null;
  /** Announced when the hour is selected. */
  accessibilityLabel: string;
};

export const HOUR_SECONDS = 3600;

type Timed = Pick<HourlyBarPoint, 'time'>;

const timedPoints = (points: readonly Timed[]) =>
  points.flatMap(({ time }, index) => (isFiniteNumber(time) ? [{ time, index }] : []));

/** The hour that is selected until the user picks one; -1 when no point has a time. */
export function getDefaultHourlySelection(
  points: readonly Timed[],
  nowSeconds: number,
  mode: 'nearest' | 'current-hour' = 'nearest',
): number {
  const timed = timedPoints(points);
  const last = timed.at(-1);
  if (!last) return -1;
  if (mode === 'current-hour')
    return (timed.find(({ time }) => nowSeconds < time + HOUR_SECONDS) ?? last).index;
  const distance = ({ time }: { time: number }) => Math.abs(time - nowSeconds);
  return timed.reduce((best, point) => (distance(point) < distance(best) ? point : best)).index;
}

/** The points that get an axis label: spread evenly from the first timed point to the last. */
export function getHourlyAxisLabelIndices(points: readonly Timed[], count = 5): Set<number> {
  const indices = timedPoints(points).map(({ index }) => index);
  if (indices.length <= 2) return new Set(indices);
  const labelCount = indices.length >= 5 ? count : 3;
  const positionOf = (label: number) =>
    Math.round((label * (indices.length - 1)) / Math.max(labelCount - 1, 1));
  return new Set(Array.from({ length: labelCount }, (_, label) => indices[positionOf(label)]!));
}
