export { AirQualityCard } from './air-quality-card';
export { AirQualityCardSkeleton } from './air-quality-card-skeleton';
