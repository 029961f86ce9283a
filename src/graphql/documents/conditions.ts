/*
 * Asks for the finer weather details of one place: dew point, wind, humidity, UV index and
 * visibility, and names the type of that part of the response. The place goes in as a woeid or as
 * coordinates. All variables are nullable, so GraphQL itself does not reject a request that has
 * neither.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import type { GetAssortedConditionsQuery, GetAssortedConditionsQueryVariables } from '../generated/graphql';
import type { At } from '../response-types';

/**
 * Cut out of the query's result type, so it follows the selection below once the generated types
 * are renewed.
 */
export type AssortedConditions = At<GetAssortedConditionsQuery, 'zarvoWeatherData.conditions'>;

/**
 * GetCurrentConditions fills `conditions` too, so keepFailedParts takes a null there for a failure
 * even when no error explains it.
 */
export const GetAssortedConditionsDocument: TypedDocumentNode<
  GetAssortedConditionsQuery,
  GetAssortedConditionsQueryVariables
> = gql`
  query GetAssortedConditions(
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
      conditions {
        dewPoint {
          valueText
        }
        wind {
          displayText
          iconName
          category
          categoryText
          headlineText
          colorToken {
            type
            alias
          }
        }
        humidity {
          displayText
          comfort
          comfortText
          headlineText
          colorToken {
            type
            alias
          }
        }
        uvIndex {
          displayText
          index
          indexText
          headlineText
          colorToken {
            type
            alias
          }
        }
        visibility {
          obstructionText
          displayText
          level
          levelText
          headlineText
          colorToken {
            type
            alias
          }
        }
      }
    }
  }
`;
