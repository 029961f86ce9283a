export { ForecastSheetSkeleton } from './forecast-sheet-skeleton';
