export { MoonCard } from './moon-card';
