export { ComingUpCard } from './coming-up-card';
export { ComingUpCardSkeleton } from './coming-up-card-skeleton';
