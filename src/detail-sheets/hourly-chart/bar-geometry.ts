import { isFiniteNumber, type OptionalNumber } from '../numbers';

/** The height of the bar area, in points. */
export const HOURLY_BAR_CHART_HEIGHT = 100;

/** Fewer hours are padded to this many slots, so that the bars do not become too wide. */
export const MIN_SLOT_COUNT = 4;

/** The values at the bottom and at the top of the bar area. */
export type ChartDomain = readonly [minimum: number, maximum: number];

export const getSlotCount = (pointCount: number): number =>
  pointCount > 0 ? Math.max(pointCount, MIN_SLOT_COUNT) : 0;

export const toHeightPercent = (points: number): number => (points * 100) / HOURLY_BAR_CHART_HEIGHT;

export function getBarHeightPercent(
  value: OptionalNumber,
  [minimum, maximum]: ChartDomain,
  baselinePercent = 0,
): number {
  if (!isFiniteNumber(value) || maximum <= minimum) return 0;
  const ratio = Math.min(Math.max((value - minimum) / (maximum - minimum), 0), 1);
  return baselinePercent + ratio * (100 - baselinePercent);
}

/** The height of the cap between a value and its peak; 0 when it would be thinner than `minimumPercent`. */
export function getPeakBarHeightPercent(
  value: OptionalNumber,
  peakValue: OptionalNumber,
  domain: ChartDomain,
  minimumPercent: number,
): number {
  if (!isFiniteNumber(value) || !isFiniteNumber(peakValue) || peakValue <= value) return 0;
  const base = Math.max(minimumPercent, getBarHeightPercent(value, domain));
  const cap = getBarHeightPercent(peakValue, domain) - base;
  return cap >= minimumPercent ? cap : 0;
}

/** The centre of a slot, in percent of the chart's width. */
export const getHourlyAxisLabelPositionPercent = (index: number, slotCount: number): number =>
  slotCount > 0 ? ((index + 0.5) / slotCount) * 100 : 0;
