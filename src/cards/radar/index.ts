export { RadarSnapshot } from './radar-snapshot';
