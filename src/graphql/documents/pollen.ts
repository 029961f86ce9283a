/*
 * Asks for the pollen forecast of a place, for its daily summaries, and for those summaries
 * together with the ones for air quality. The types lead from the whole pollen part down through a
 * day and a kind of pollen to a single plant. The three queries fill the same `pollen`,
 * `forecasts` and `daily`, so keepFailedParts takes a null in one of these for a failure even
 * without an error.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import type {
  GetPollenAndAirQualitySummariesQuery,
  GetPollenAndAirQualitySummariesQueryVariables,
  GetPollenQuery,
  GetPollenQueryVariables,
  GetPollenSummaryQuery,
  GetPollenSummaryQueryVariables,
} from '../generated/graphql';
import type { At, Entry } from '../response-types';

/**
 * Typed after GetPollen, so it has no `summary`: the summaries come only with the other two
 * queries.
 */
export type Pollen = At<GetPollenQuery, 'zarvoWeatherData.pollen'>;
/**
 * dropEnded cuts days that are over from the front of this list, so a position does not keep
 * meaning the same date.
 */
export type PollenDay = Entry<At<Pollen, 'forecasts.daily.days'>>;
/** One kind of pollen (weed, tree or grass) on one day. */
export type PollenTypeForecast = Entry<PollenDay['types']>;
/**
 * One plant within a kind of pollen, with the same fields as the kind itself except for `plants`.
 */
export type PollenPlantForecast = Entry<PollenTypeForecast['plants']>;

/**
 * `kind` is more than something to show: when an error lies below a type or a plant,
 * keepFailedParts finds the stored entry by its kind, not by its position. Without the field there
 * would be nothing to match, and the stored value could not stand in.
 */
export const GetPollenDocument: TypedDocumentNode<GetPollenQuery, GetPollenQueryVariables> = gql`
  query GetPollen($woeid: Int, $latitude: Float, $longitude: Float, $lang: String, $region: String) {
    zarvoWeatherData(
      input: { woeid: $woeid, latitude: $latitude, longitude: $longitude, lang: $lang, region: $region }
    ) {
      pollen {
        source {
          partnerText
        }
        forecasts {
          daily {
            days {
              forecastTime
              types {
                kind
                kindText
                inSeason
                universalPollenIndex {
                  value
                }
                level
                levelText
                colorToken {
                  alias
                }
                plants {
                  kind
                  kindText
                  inSeason
                  universalPollenIndex {
                    value
                  }
                  level
                  levelText
                  colorToken {
                    alias
                  }
                }
              }
            }
          }
        }
      }
    }
  }
`;

/**
 * The arguments and fields of `summary` must stay equal to those in
 * GetPollenAndAirQualitySummaries, or what that query prefetches no longer covers this one.
 */
export const GetPollenSummaryDocument: TypedDocumentNode<
  GetPollenSummaryQuery,
  GetPollenSummaryQueryVariables
> = gql`
  query GetPollenSummary($woeid: Int, $latitude: Float, $longitude: Float, $lang: String, $region: String) {
    zarvoWeatherData(
      input: { woeid: $woeid, latitude: $latitude, longitude: $longitude, lang: $lang, region: $region }
    ) {
      pollen {
        forecasts {
          daily {
            days {
              forecastTime
              summary(kind: OVERALL) {
                headlineText
                descriptionText
                source
              }
            }
          }
        }
      }
    }
  }
`;

/** Prefetches the summaries that GetPollenSummary and GetAirQualityDetails select. */
export const GetPollenAndAirQualitySummariesDocument: TypedDocumentNode<
  GetPollenAndAirQualitySummariesQuery,
  GetPollenAndAirQualitySummariesQueryVariables
> = gql`
  query GetPollenAndAirQualitySummaries(
    $woeid: Int
    $latitude: Float
    $longitude: Float
    $lang: String
    $region: String
  ) {
    zarvoWeatherData(
      input: { woeid: $woeid, latitude: $latitude, longitude: $longitude, lang: $lang, region: $region }
    ) {
      pollen {
        forecasts {
          daily {
            days {
              forecastTime
              summary(kind: OVERALL) {
                headlineText
                descriptionText
                source
              }
            }
          }
        }
      }
      airQuality(index: US_EPA) {
        forecasts {
          hourly {
            days {
              dayStartTime
              dayEndTime
              summary(kind: OVERALL) {
                headlineText
                descriptionText
                source
              }
            }
          }
        }
      }
    }
  }
`;
