export { AccuWeatherCredit } from './accu-weather-credit';
export { CardTitle } from './card-title';
export { ConditionDetailsTrigger } from './condition-details-trigger';
export { WeatherCard } from './weather-card';
export { WeatherCardMessage } from './weather-card-message';
