import type { TypedDocumentNode } from '@apollo/client';
import {
  GetAirQualityDocument,
  GetAlertsDocument,
  GetAssortedConditionsDocument,
  GetCurrentConditionsDocument,
  GetDailyForecastDocument,
  GetDailySummariesDocument,
  GetMinuteForecastDocument,
  GetMoonDocument,
  GetPollenAndAirQualitySummariesDocument,
  GetPollenDocument,
  GetUsEpaAirQualityDocument,
} from '@/graphql/documents';
import type { GetCurrentConditionsQueryVariables } from '@/graphql/generated/graphql';

type WeatherVariables = GetCurrentConditionsQueryVariables;
export type WeatherData = { zarvoWeatherData: object | null };
export type WeatherDocument = TypedDocumentNode<WeatherData, WeatherVariables>;
export type WeatherRequest = { query: WeatherDocument; variables: WeatherVariables };

// Functions, because the first use of a document loads and parses it.

export const firstCardDocuments = (): WeatherDocument[] => [
  GetDailyForecastDocument,
  GetMinuteForecastDocument,
  GetAlertsDocument,
];

export const aboveFoldDocuments = (): WeatherDocument[] => [
  GetCurrentConditionsDocument,
  ...firstCardDocuments(),
];

const getAirQualityPrefetchDocuments = (hasDetails: boolean): WeatherDocument[] => [
  hasDetails ? GetUsEpaAirQualityDocument : GetAirQualityDocument,
];

const getSummaryPrefetchDocuments = (hasDetails: boolean): WeatherDocument[] =>
  hasDetails ? [GetDailySummariesDocument, GetPollenAndAirQualitySummariesDocument] : [];

/** The lower cards, and the summaries of the details that they open. */
export const belowFoldDocuments = (hasDetails: boolean): WeatherDocument[] => [
  ...getAirQualityPrefetchDocuments(hasDetails),
  GetPollenDocument,
  GetAssortedConditionsDocument,
  GetMoonDocument,
  ...getSummaryPrefetchDocuments(hasDetails),
];

export const pageDocuments = (hasDetails: boolean): WeatherDocument[] => [
  ...aboveFoldDocuments(),
  ...belowFoldDocuments(hasDetails),
];
