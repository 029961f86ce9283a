import { gql, type TypedDocumentNode } from '@apollo/client';
import type {
  GetConditionDetailsQuery,
  GetConditionDetailsQueryVariables,
  GetDailySummariesQuery,
  GetDailySummariesQueryVariables,
  GetDailySummaryQuery,
  GetDailySummaryQueryVariables,
  PrefetchedSummaryFragment,
} from '../generated/graphql';
import type { At, Entry } from '../response-types';

type Forecasts = At<GetConditionDetailsQuery, 'zarvoWeatherData.forecasts'>;
export type DetailsDay = Entry<At<Forecasts, 'daily.days'>>;
export type DetailsHourlyDay = Entry<At<Forecasts, 'hourly.days'>>;
export type DetailsHour = Entry<DetailsHourlyDay['hours']>;
export type DaySummary = Omit<PrefetchedSummaryFragment, ' $fragmentName'>;

/** One hour's wind in all three speed units: switching between them needs no further request. */
export const GetConditionDetailsDocument: TypedDocumentNode<
  GetConditionDetailsQuery,
  GetConditionDetailsQueryVariables
> = gql`
  query GetConditionDetails(
    $woeid: Int
    $latitude: Float
    $longitude: Float
    $lang: String
    $region: String
    $unit: ZarvoWeatherUnitSystem
    $mphWind: ZarvoWeatherSpeedInput! = { unit: MILES_PER_HOUR }
    $kphWind: ZarvoWeatherSpeedInput! = { unit: KILOMETERS_PER_HOUR }
    $knotsWind: ZarvoWeatherSpeedInput! = { unit: KNOTS }
    $includeWind: Boolean! = false
    $hourlyToDay: Int! = 1
  ) {
    zarvoWeatherData(
      input: {
        woeid: $woeid
        latitude: $latitude
        longitude: $longitude
        lang: $lang
        region: $region
        unit: $unit
      }
    ) {
      location {
        latitude
        timezoneId
      }
      forecasts {
        daily(fromDay: 0, toDay: 9) {
          days {
            forecastTime
            dateText(format: WEEKDAY_MONTH_DAY)
            monthDayText: dateText(format: MONTH_DAY)
            dayOfMonthText: dateText(format: DAY)
            sunriseTime
            sunriseTimeText
            sunsetTime
            sunsetTimeText
            moonPhase
            moonAge
            moonPhaseText
            moonPhaseIconName
            moonRiseTimeText
            moonSetTimeText
            moonIlluminationText
          }
        }
        hourly(fromDay: 0, toDay: $hourlyToDay, insertSunEvents: false) {
          days {
            forecastTime
            hours {
              forecastTime
              timeText
              humidity {
                comfortText
                level {
                  unit
                  unitText
                  value
                  valueText
                }
              }
              dewPoint {
                unit
                unitText
                value
                valueText
              }
              uvIndex {
                index
                level {
                  value
                  valueText
                }
              }
              visibility {
                distance {
                  unit
                  value
                }
                displayText
                levelText
              }
              mph: wind(input: $mphWind) @include(if: $includeWind) {
                categoryText
                gusty
                directionText
                iconName
                speed {
                  value
                  valueText
                  unitText
                }
                gustSpeed {
                  value
                  valueText
                  unitText
                }
              }
              kph: wind(input: $kphWind) @include(if: $includeWind) {
                speed {
                  value
                  valueText
                  unitText
                }
                gustSpeed {
                  value
                  valueText
                  unitText
                }
              }
              knots: wind(input: $knotsWind) @include(if: $includeWind) {
                speed {
                  value
                  valueText
                  unitText
                }
                gustSpeed {
                  value
                  valueText
                  unitText
                }
              }
            }
          }
        }
      }
    }
  }
`;

export const PrefetchedSummaryFragmentDoc: TypedDocumentNode<PrefetchedSummaryFragment, never> = gql`
  fragment PrefetchedSummary on ZarvoWeatherSummary {
    headlineText
    descriptionText
    source
  }
`;

/** Prefetches what GetDailySummary selects, for all its kinds at once. */
export const GetDailySummariesDocument: TypedDocumentNode<
  GetDailySummariesQuery,
  GetDailySummariesQueryVariables
> = gql`
  query GetDailySummaries(
    $woeid: Int
    $latitude: Float
    $longitude: Float
    $lang: String
    $region: String
    $unit: ZarvoWeatherUnitSystem
  ) {
    zarvoWeatherData(
      input: {
        woeid: $woeid
        latitude: $latitude
        longitude: $longitude
        lang: $lang
        region: $region
        unit: $unit
      }
    ) {
      forecasts {
        daily {
          days {
            forecastTime
            humidity: summary(kind: HUMIDITY) {
              ...PrefetchedSummary @unmask
            }
            moon: summary(kind: MOON) {
              ...PrefetchedSummary @unmask
            }
            uvIndex: summary(kind: UV_INDEX) {
              ...PrefetchedSummary @unmask
            }
            visibility: summary(kind: VISIBILITY) {
              ...PrefetchedSummary @unmask
            }
            wind: summary(kind: WIND) {
              ...PrefetchedSummary @unmask
            }
          }
        }
      }
    }
  }
  ${PrefetchedSummaryFragmentDoc}
`;

export const GetDailySummaryDocument: TypedDocumentNode<GetDailySummaryQuery, GetDailySummaryQueryVariables> =
  gql`
    query GetDailySummary(
      $woeid: Int
      $latitude: Float
      $longitude: Float
      $lang: String
      $region: String
      $unit: ZarvoWeatherUnitSystem
      $kind: ZarvoWeatherDailyForecastSummaryKind!
    ) {
      zarvoWeatherData(
        input: {
          woeid: $woeid
          latitude: $latitude
          longitude: $longitude
          lang: $lang
          region: $region
          unit: $unit
        }
      ) {
        forecasts {
          daily {
            days {
              forecastTime
              summary(kind: $kind) {
                headlineText
                descriptionText
                source
              }
            }
          }
        }
      }
    }
  `;
