import type { MinuteForecastData, MinuteInterval } from '@/graphql/documents/forecast';

/** The height of the chart, where the heaviest rain reaches the top, in points. */
export const CHART_HEIGHT = 100;
/** A dry interval still shows where it is. */
const MIN_BAR_HEIGHT = 3;

export const presentIntervals = ({ intervals }: MinuteForecastData): MinuteInterval[] =>
  intervals?.filter((interval) => interval !== null) ?? [];

/** The height of an interval's bar. A value that is missing draws nothing. */
export const barHeight = ({ precipitationIntensityValue: intensity }: MinuteInterval): number =>
  intensity === null ? 0 : Math.max(MIN_BAR_HEIGHT, (intensity / 100) * CHART_HEIGHT);

/** An interval as one sentence. */
export const describeInterval = ({ localTimeText, descriptionText }: MinuteInterval): string =>
  [localTimeText, descriptionText].filter(Boolean).join(', ');

/** Where a step leads. Without a selection the first step comes in from the end it leaves behind. */
export function stepSelection(selected: number, step: 1 | -1, count: number): number {
  const from = selected === -1 && step === -1 ? count : selected;
  return Math.min(Math.max(from + step, 0), count - 1);
}
