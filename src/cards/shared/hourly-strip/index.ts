export type { Hour } from './hour';
export { HourlyStrip } from './hourly-strip';
