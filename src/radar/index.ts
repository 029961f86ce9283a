export { RadarTimeProvider } from './radar-clock';
export { RadarSnapshot } from './radar-snapshot';
