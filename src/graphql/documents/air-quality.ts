import { gql, type TypedDocumentNode } from '@apollo/client';
import type {
  AirQualityDetailsMeasurementFragment,
  AirQualityDetailsPollutantFragment,
  AirQualityDetailsReadingFragment,
  GetAirQualityDetailsQuery,
  GetAirQualityDetailsQueryVariables,
  GetAirQualityQuery,
  GetAirQualityQueryVariables,
  GetUsEpaAirQualityQuery,
  GetUsEpaAirQualityQueryVariables,
} from '../generated/graphql';
import type { At, Entry } from '../response-types';

export type AirQuality = At<GetAirQualityQuery, 'zarvoWeatherData.airQuality'>;
export type AirQualityConditions = At<AirQuality, 'conditions'>;
export type UsEpaAirQuality = At<GetUsEpaAirQualityQuery, 'zarvoWeatherData.airQuality'>;
export type AirQualityDetails = At<GetAirQualityDetailsQuery, 'zarvoWeatherData.airQuality'>;
type AirQualityDay = Entry<At<AirQualityDetails, 'forecasts.hourly.days'>>;
export type AirQualityHour = Entry<AirQualityDay['hours']>;

export const GetAirQualityDocument: TypedDocumentNode<GetAirQualityQuery, GetAirQualityQueryVariables> = gql`
  query GetAirQuality($woeid: Int, $latitude: Float, $longitude: Float, $lang: String, $region: String) {
    zarvoWeatherData(
      input: { woeid: $woeid, latitude: $latitude, longitude: $longitude, lang: $lang, region: $region }
    ) {
      airQuality {
        source {
          partner
          partnerText
        }
        conditions {
          level
          colorToken {
            type
            alias
          }
          descriptionText
          universalAqi {
            value
            unit
            unitText
            valueText
          }
          localAqi {
            value
            unit
            unitText
            valueText
          }
        }
      }
    }
  }
`;

export const GetUsEpaAirQualityDocument: TypedDocumentNode<
  GetUsEpaAirQualityQuery,
  GetUsEpaAirQualityQueryVariables
> = gql`
  query GetUsEpaAirQuality($woeid: Int, $latitude: Float, $longitude: Float, $lang: String, $region: String) {
    zarvoWeatherData(
      input: { woeid: $woeid, latitude: $latitude, longitude: $longitude, lang: $lang, region: $region }
    ) {
      airQuality(index: US_EPA) {
        index {
          kind
          scaleMinimum
          scaleMaximum
          categories {
            kind
            rangeMinimum
            rangeMaximum
          }
        }
        source {
          partnerText
        }
        conditions {
          reading {
            aqi {
              value
              valueText
              unit
            }
            category {
              kind
              levelText
              descriptionText
            }
          }
        }
      }
    }
  }
`;

export const AirQualityDetailsMeasurementFragmentDoc: TypedDocumentNode<
  AirQualityDetailsMeasurementFragment,
  never
> = gql`
  fragment AirQualityDetailsMeasurement on ZarvoWeatherMeasurement {
    value
    valueText
    unit
    unitText
  }
`;

export const AirQualityDetailsReadingFragmentDoc: TypedDocumentNode<AirQualityDetailsReadingFragment, never> =
  gql`
    fragment AirQualityDetailsReading on ZarvoWeatherAirQualityReading {
      aqi {
        ...AirQualityDetailsMeasurement @unmask
      }
      category {
        kind
        levelText
      }
      dominantPollutantKind
    }
    ${AirQualityDetailsMeasurementFragmentDoc}
  `;

export const AirQualityDetailsPollutantFragmentDoc: TypedDocumentNode<
  AirQualityDetailsPollutantFragment,
  never
> = gql`
  fragment AirQualityDetailsPollutant on ZarvoWeatherAirQualityPollutant {
    kind
    kindText
    concentration {
      ...AirQualityDetailsMeasurement @unmask
    }
  }
  ${AirQualityDetailsMeasurementFragmentDoc}
`;

export const GetAirQualityDetailsDocument: TypedDocumentNode<
  GetAirQualityDetailsQuery,
  GetAirQualityDetailsQueryVariables
> = gql`
  query GetAirQualityDetails(
    $woeid: Int
    $latitude: Float
    $longitude: Float
    $lang: String
    $region: String
  ) {
    zarvoWeatherData(
      input: { woeid: $woeid, latitude: $latitude, longitude: $longitude, lang: $lang, region: $region }
    ) {
      location {
        displayName
      }
      airQuality(index: US_EPA) {
        source {
          partnerText
        }
        index {
          kind
          nameText
          scaleMinimum
          scaleMaximum
          categories {
            kind
            rank
            rangeMinimum
            rangeMaximum
          }
        }
        localIndex {
          kind
          nameText
          scaleMinimum
          scaleMaximum
        }
        conditions {
          reading {
            ...AirQualityDetailsReading @unmask
          }
          localReading {
            aqi {
              ...AirQualityDetailsMeasurement @unmask
            }
          }
          pollutants {
            ...AirQualityDetailsPollutant @unmask
          }
        }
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
              hours {
                forecastTime
                timeText
                observed
                reading {
                  ...AirQualityDetailsReading @unmask
                }
                localReading {
                  aqi {
                    ...AirQualityDetailsMeasurement @unmask
                  }
                }
                pollutants {
                  ...AirQualityDetailsPollutant @unmask
                }
              }
            }
          }
        }
      }
    }
  }
  ${AirQualityDetailsMeasurementFragmentDoc}
  ${AirQualityDetailsReadingFragmentDoc}
  ${AirQualityDetailsPollutantFragmentDoc}
`;
