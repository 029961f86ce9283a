export type { Hour } from './hour';
export { HourlyScroll } from './hourly-scroll';
