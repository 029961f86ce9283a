import { gql, type TypedDocumentNode } from '@apollo/client';
import type { GetCurrentConditionsQuery, GetCurrentConditionsQueryVariables } from '../generated/graphql';

/** In a file of its own: `gql` parses every document of a module on load, and a launch needs this one first. */
export const GetCurrentConditionsDocument: TypedDocumentNode<
  GetCurrentConditionsQuery,
  GetCurrentConditionsQueryVariables
> = gql`
  query GetCurrentConditions(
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
      location {
        displayName
        name
        contextLabel
        timezoneId
        type
        town {
          name
        }
        region {
          code
        }
        country {
          code
        }
      }
      conditions {
        source {
          partnerText
        }
        temperature {
          value
          valueText
        }
        feelsLike {
          value
          valueText
        }
        conditionText
        conditionIconName
        localObservationTimeText
        observationTime
        wind {
          gustSpeed {
            value
          }
        }
      }
    }
  }
`;
