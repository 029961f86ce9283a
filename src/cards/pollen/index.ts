export { PollenCard } from './pollen-card';
export { PollenCardSkeleton } from './pollen-card-skeleton';
