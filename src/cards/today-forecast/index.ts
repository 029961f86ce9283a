export { TodayForecast } from './today-forecast';
export { TodayForecastSkeleton } from './today-forecast-skeleton';
