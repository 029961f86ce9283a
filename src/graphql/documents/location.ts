/*
 * Looks up places in four ways: with their current weather, for notifications, by woeid alone, and
 * by a search text. Three of the queries go through `zarvoWeatherData` and return one location,
 * while the search has a root field of its own and returns a list. The types cover the weather in
 * the first and the last, which select different fields.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import type {
  GetLocationConditionQuery,
  GetLocationConditionQueryVariables,
  GetNotificationLocationQuery,
  GetNotificationLocationQueryVariables,
  ResolveMigrationLocationQuery,
  ResolveMigrationLocationQueryVariables,
  SearchLocationsQuery,
  SearchLocationsQueryVariables,
} from '../generated/graphql';
import type { At, Entry } from '../response-types';

/**
 * Has the condition as text and the temperature also as a number, neither of which a search result
 * brings.
 */
export type LocationConditions = At<GetLocationConditionQuery, 'zarvoWeatherData.conditions'>;
/**
 * One hit of the search, kept private as a step towards the type below.
 */
type SearchedLocation = Entry<SearchLocationsQuery['zarvoWeatherSearchLocations']>;
/**
 * The temperature here is only text, with its unit in a separate `unitText`.
 */
export type SearchedLocationConditions = At<SearchedLocation, 'conditions'>;

/**
 * Unlike GetNotificationLocation it takes no `$region`, so a region cannot be passed on to the
 * service.
 */
export const GetLocationConditionDocument: TypedDocumentNode<
  GetLocationConditionQuery,
  GetLocationConditionQueryVariables
> = gql`
  query GetLocationCondition(
    $woeid: Int
    $latitude: Float
    $longitude: Float
    $lang: String
    $unit: ZarvoWeatherUnitSystem
  ) {
    zarvoWeatherData(
      input: { woeid: $woeid, latitude: $latitude, longitude: $longitude, lang: $lang, unit: $unit }
    ) {
      location {
        woeid
        displayName
        name
        contextLabel
        type
        town {
          name
        }
        region {
          name
          code
        }
        country {
          name
          code
        }
        links {
          zarvo {
            url
          }
        }
      }
      conditions {
        conditionText
        conditionIconName
        temperature {
          value
          valueText
        }
      }
    }
  }
`;

/**
 * Takes the same six variables as GetCurrentConditions, so one variables object fits both,
 * although no weather is selected here.
 */
export const GetNotificationLocationDocument: TypedDocumentNode<
  GetNotificationLocationQuery,
  GetNotificationLocationQueryVariables
> = gql`
  query GetNotificationLocation(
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
        woeid
        timezoneId
        geohash
      }
    }
  }
`;

/**
 * Knows the place by woeid only and sends no language, which leaves the language of the names to
 * the service.
 */
export const ResolveMigrationLocationDocument: TypedDocumentNode<
  ResolveMigrationLocationQuery,
  ResolveMigrationLocationQueryVariables
> = gql`
  query ResolveMigrationLocation($woeid: Int) {
    zarvoWeatherData(input: { woeid: $woeid }) {
      location {
        woeid
        name
        displayName
        contextLabel
        latitude
        longitude
      }
    }
  }
`;

/**
 * `$query` is the only required variable. An empty string still satisfies `String!`, so the
 * document does not stop an empty search.
 */
export const SearchLocationsDocument: TypedDocumentNode<SearchLocationsQuery, SearchLocationsQueryVariables> =
  gql`
    query SearchLocations(
      $query: String!
      $lang: String
      $unit: ZarvoWeatherUnitSystem
      $includeCurrentConditions: Boolean
    ) {
      zarvoWeatherSearchLocations(
        input: {
          query: $query
          lang: $lang
          unit: $unit
          includeCurrentConditions: $includeCurrentConditions
        }
      ) {
        woeid
        name
        displayName
        contextLabel
        latitude
        longitude
        conditions {
          temperature {
            valueText
            unitText
          }
          conditionIconName
        }
      }
    }
  `;
