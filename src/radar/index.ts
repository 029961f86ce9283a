export { RadarTimeProvider } from './radar-clock';
