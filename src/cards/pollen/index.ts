export { PollenCard } from './pollen-card';
