/*
 * Two queries for the weather to come at a place: one minute by minute, the other by days and
 * hours. The types are cut out of the generated results, from the whole forecast down to one entry
 * of a list, so code that uses them depends on the selections here. In ended-parts.ts, dropEnded
 * finds outdated parts by the names `minute`, `today`, `daily` and `hourly`; under an alias, a
 * part would escape its rule.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import type {
  GetDailyForecastQuery,
  GetDailyForecastQueryVariables,
  GetMinuteForecastQuery,
  GetMinuteForecastQueryVariables,
} from '../generated/graphql';
import type { At, Entry } from '../response-types';

/**
 * dropEnded turns this part into null one hour after the request: requested at 10:00, it is gone
 * from 11:00 on.
 */
export type MinuteForecastData = At<GetMinuteForecastQuery, 'zarvoWeatherData.forecasts.minute'>;
/**
 * Entry gives the type of a single item, so this follows the selection inside `intervals`.
 */
export type MinuteInterval = Entry<MinuteForecastData['intervals']>;

/**
 * Comes from GetDailyForecast alone, so it has no `minute`: that part has its own type above.
 */
export type Forecasts = At<GetDailyForecastQuery, 'zarvoWeatherData.forecasts'>;
/**
 * Holds three day parts and the hours, and ends as a whole. If its first hour is 23:00 and
 * midnight has passed since the request, dropEnded replaces all of it with null, `tomorrow`
 * included.
 */
export type Today = At<Forecasts, 'today'>;
/** Today's daytime, tonight or tomorrow. */
export type DayPart = At<Today, 'dayTime'>;
/** An hour, or a sunrise or sunset that the service inserts between the hours. */
export type Hour = Entry<Today['hours']>;
/**
 * A day of the `daily` list. Those of `hourly` are different: they hold only a time and their
 * hours.
 */
export type Day = Entry<At<Forecasts, 'daily.days'>>;

/**
 * The compiler does not read the template. A field added or removed here needs new generated
 * types, or the annotation describes another response than the one that arrives.
 */
export const GetMinuteForecastDocument: TypedDocumentNode<
  GetMinuteForecastQuery,
  GetMinuteForecastQueryVariables
> = gql`
  query GetMinuteForecast(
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
        minute {
          descriptionText
          conditionIconName
          intervals {
            minuteOffset
            precipitationIntensityValue
            precipitationIntensity
            precipitationType
            localTimeText
            descriptionText
            conditionIconName
          }
        }
      }
    }
  }
`;

/**
 * The days of `daily` and `hourly` age alike. With Monday to Wednesday in a list, requested on
 * Monday and read on Tuesday, dropEnded cuts off Monday, so position 0 is Tuesday. For `today` it
 * reads `forecastTime` of the first hour, and without that field it would fall back to the time of
 * the request. `insertSunEvents` is set on both lists of hours, so that entries of either can be
 * handled in the same way.
 */
export const GetDailyForecastDocument: TypedDocumentNode<
  GetDailyForecastQuery,
  GetDailyForecastQueryVariables
> = gql`
  query GetDailyForecast(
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
          headlineText
          days {
            forecastTime
            dayText
            headlineText
            sunriseTime
            sunriseTimeText
            sunsetTime
            sunsetTimeText
            lowTemperature {
              value
              valueText
            }
            highTemperature {
              value
              valueText
            }
            conditionIconName
            conditionText
            precipitationProbability {
              value
              valueText
            }
          }
        }
        today(insertSunEvents: true) {
          dayTime {
            dayText
            headlineText
            conditionIconName
            conditionText
            lowTemperature {
              value
              valueText
            }
            highTemperature {
              value
              valueText
            }
            sunriseTime
            sunriseTimeText
            sunsetTime
            sunsetTimeText
          }
          nightTime {
            dayText
            headlineText
            conditionIconName
            conditionText
            lowTemperature {
              value
              valueText
            }
            highTemperature {
              value
              valueText
            }
            sunriseTime
            sunriseTimeText
            sunsetTime
            sunsetTimeText
          }
          tomorrow {
            dayText
            headlineText
            conditionIconName
            conditionText
            lowTemperature {
              value
              valueText
            }
            highTemperature {
              value
              valueText
            }
            sunriseTime
            sunriseTimeText
            sunsetTime
            sunsetTimeText
          }
          hours {
            forecastTime
            timeText
            conditionIconName
            conditionText
            temperature {
              value
              valueText
            }
            precipitationProbability {
              value
              valueText
              unit
              unitText
            }
          }
        }
        hourly(insertSunEvents: true) {
          days {
            forecastTime
            hours {
              forecastTime
              timeText
              conditionIconName
              conditionText
              temperature {
                value
                valueText
              }
              precipitationProbability {
                value
                valueText
                unit
                unitText
              }
            }
          }
        }
      }
    }
  }
`;
