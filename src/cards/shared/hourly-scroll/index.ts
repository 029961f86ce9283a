export { HourlyScroll } from './hourly-scroll';
