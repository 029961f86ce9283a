export { AirQualityCard } from './air-quality-card';
