export {
  AirQualityDetailsMeasurementFragmentDoc,
  AirQualityDetailsPollutantFragmentDoc,
  AirQualityDetailsReadingFragmentDoc,
  GetAirQualityDetailsDocument,
  GetAirQualityDocument,
  GetUsEpaAirQualityDocument,
} from './air-quality';
export { GetAlertsDocument } from './alerts';
export {
  GetConditionDetailsDocument,
  GetDailySummariesDocument,
  GetDailySummaryDocument,
  PrefetchedSummaryFragmentDoc,
} from './condition-details';
export { GetAssortedConditionsDocument } from './conditions';
export { GetCurrentConditionsDocument } from './current-conditions';
export { GetDailyForecastDocument, GetMinuteForecastDocument } from './forecast';
export { ResolveLocationAndAlertsByLinkDocument, ResolveLocationByLinkDocument } from './links';
export {
  GetLocationConditionDocument,
  GetNotificationLocationDocument,
  ResolveMigrationLocationDocument,
  SearchLocationsDocument,
} from './location';
export { GetMoonDocument } from './moon';
export { GetLocationPhotoDocument } from './photo';
export {
  GetPollenAndAirQualitySummariesDocument,
  GetPollenDocument,
  GetPollenSummaryDocument,
} from './pollen';
export { RadarTilesDocument } from './radar';
