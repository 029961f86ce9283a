export {
  AirQualityDetailsMeasurementFragmentDoc,
  AirQualityDetailsPollutantFragmentDoc,
  AirQualityDetailsReadingFragmentDoc,
  GetAirQualityDetailsDocument,
  GetAirQualityDocument,
  GetUsEpaAirQualityDocument,
} from './air-quality';
export {
  GetAssortedConditionsDocument,
  GetConditionDetailsDocument,
  GetDailySummariesDocument,
  GetDailySummaryDocument,
  PrefetchedSummaryFragmentDoc,
} from './condition-details';
export {
  GetCurrentConditionsDocument,
  GetDailyForecastDocument,
  GetMinuteForecastDocument,
} from './forecast';
export { GetLocationConditionDocument, GetNotificationLocationDocument } from './location';
export {
  GetLocationPhotoDocument,
  RadarTilesDocument,
  ResolveLocationAndAlertsByLinkDocument,
  ResolveLocationByLinkDocument,
  ResolveMigrationLocationDocument,
  SearchLocationsDocument,
} from './photo-links-radar-search';
export {
  GetAlertsDocument,
  GetMoonDocument,
  GetPollenAndAirQualitySummariesDocument,
  GetPollenDocument,
  GetPollenSummaryDocument,
} from './pollen-moon-alerts';
