import type { MinuteForecastData, MinuteInterval } from '@/graphql/documents/forecast';

/** In points. An intensity of 100 reaches the top. */
export const CHART_HEIGHT = 100;
/** Keeps a dry interval visible. */
const MIN_BAR_HEIGHT = 3;

export const presentIntervals = ({ intervals }: MinuteForecastData): MinuteInterval[] =>
  intervals?.filter((interval) => interval !== null) ?? [];

/** 0 for a missing intensity. */
export const barHeight = ({ precipitationIntensityValue: intensity }: MinuteInterval): number =>
  intensity === null ? 0 : Math.max(MIN_BAR_HEIGHT, (intensity / 100) * CHART_HEIGHT);

/** An interval's accessibility value. */
export const describeInterval = ({ localTimeText, descriptionText }: MinuteInterval): string =>
  [localTimeText, descriptionText].filter(Boolean).join(', ');

/** Without a selection (-1), a step forward selects the first interval and a step back the last. */
export function stepSelection(selected: number, step: 1 | -1, count: number): number {
  const from = selected === -1 && step === -1 ? count : selected;
  return Math.min(Math.max(from + step, 0), count - 1);
}
