export { AccuWeatherCredit } from './accu-weather-credit';
export {
  buildDayRowAccessibilityLabel,
  buildHourlyTileAccessibilityLabel,
  cleanConditionText,
  dailyPrecipPercentText,
  hourlyPrecipPercentText,
  isSunEvent,
} from './card-texts';
export { ConditionDetailsTrigger } from './condition-details-trigger';
export { WeatherCard } from './weather-card';
export { WeatherCardMessage } from './weather-card-message';
