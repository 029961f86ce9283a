import { isFiniteNumber } from '../../numbers';

export const DEW_POINT_CHART_DOMAIN = [0, 100] as const;

const MIDDLE_CELSIUS = 10;
const SCALE_CELSIUS = 10;

/** An arctangent, so that every climate fits one chart without clipping, and mild dew points still differ. */
export function getDewPointChartValue(value: number | null | undefined, unit: string | null | undefined) {
  if (!isFiniteNumber(value)) return null;
  const celsius = unit === 'FAHRENHEIT' ? ((value - 32) * 5) / 9 : value;
  return (0.5 + Math.atan((celsius - MIDDLE_CELSIUS) / SCALE_CELSIUS) / Math.PI) * 100;
}
