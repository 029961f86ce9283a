export { MinuteForecast } from './minute-forecast';
