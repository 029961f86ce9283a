/*
 * Queries for a place's photo, for finding places by link, woeid or search text, and for radar
 * frames of a map section. The four queries that find a place select the same six identifying
 * fields, from `woeid` to `longitude`, so their results can be handled alike; the search adds a
 * little weather and one link query adds alerts. The photo takes its place as a whole input object
 * and the wanted image versions as a separate list. The radar query names no place at all, only
 * the edges of an area.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import type {
  GetLocationPhotoQuery,
  GetLocationPhotoQueryVariables,
  RadarTilesQuery,
  RadarTilesQueryVariables,
  ResolveLocationAndAlertsByLinkQuery,
  ResolveLocationAndAlertsByLinkQueryVariables,
  ResolveLocationByLinkQuery,
  ResolveLocationByLinkQueryVariables,
  ResolveMigrationLocationQuery,
  ResolveMigrationLocationQueryVariables,
  SearchLocationsQuery,
  SearchLocationsQueryVariables,
} from '../generated/graphql';

/** With `lastSeenPhotoId` the service looks for another photo; the same one comes back when it has none. */
export const GetLocationPhotoDocument: TypedDocumentNode<
  GetLocationPhotoQuery,
  GetLocationPhotoQueryVariables
> = gql`
  query GetLocationPhoto(
    $input: ZarvoWeatherDataInput
    $transformInputs: [TessaroTransformsInput]!
    $lastSeenPhotoId: String
  ) {
    zarvoWeatherData(input: $input) {
      photo(lastSeenPhotoId: $lastSeenPhotoId) {
        id
        attributionText
        source {
          partner
          partnerText
        }
        image {
          tessaroImagesV2(transformInputs: $transformInputs) {
            height
            width
            url
          }
        }
      }
    }
  }
`;

/** Send it with "no-cache": the link is no part of the key under which the cache keeps a place. */
export const ResolveLocationByLinkDocument: TypedDocumentNode<
  ResolveLocationByLinkQuery,
  ResolveLocationByLinkQueryVariables
> = gql`
  query ResolveLocationByLink($input: ZarvoWeatherDataInput!) {
    zarvoWeatherData(input: $input) {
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

/** Send it with "no-cache", like ResolveLocationByLink. Its alerts are those of GetAlerts, field for field. */
export const ResolveLocationAndAlertsByLinkDocument: TypedDocumentNode<
  ResolveLocationAndAlertsByLinkQuery,
  ResolveLocationAndAlertsByLinkQueryVariables
> = gql`
  query ResolveLocationAndAlertsByLink($link: String!, $lang: String, $region: String) {
    zarvoWeatherData(input: { link: $link, lang: $lang, region: $region }) {
      location {
        woeid
        name
        displayName
        contextLabel
        latitude
        longitude
      }
      alerts {
        titleText
        countText
        sourceText
        colorToken {
          type
          alias
        }
        active {
          id
          titleText
          sourceText
          affectedAreasText
          startTimeText
          endTime
          endTimeText
          descriptionText
          severity
          colorToken {
            type
            alias
          }
        }
      }
    }
  }
`;

/**
 * The service gets nothing but the woeid: no language, region or unit. `$woeid` is nullable, so a
 * missing one passes GraphQL's own check and has to be caught by the caller.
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
 * All seven variables are required, so GraphQL rejects a request that lacks an edge, the zoom or
 * an end of the time range. The area belongs to `zarvoWeatherMap` and the time range to
 * `radarTiles` inside it: the same area can be asked for again with another range by changing the
 * two timestamps alone. These are BigInteger, because GraphQL's Int has 32 bits and ends at
 * 2147483647.
 */
export const RadarTilesDocument: TypedDocumentNode<RadarTilesQuery, RadarTilesQueryVariables> = gql`
  query RadarTiles(
    $topLatitude: Float!
    $bottomLatitude: Float!
    $leftLongitude: Float!
    $rightLongitude: Float!
    $zoom: Int!
    $timestampFrom: BigInteger!
    $timestampTo: BigInteger!
  ) {
    zarvoWeatherMap(
      input: {
        topLatitude: $topLatitude
        bottomLatitude: $bottomLatitude
        leftLongitude: $leftLongitude
        rightLongitude: $rightLongitude
        zoom: $zoom
      }
    ) {
      radarTiles(input: { timestampFrom: $timestampFrom, timestampTo: $timestampTo }) {
        coverage {
          referenceTime
        }
        frames {
          timestamp
          urlTemplate
        }
      }
    }
  }
`;

/**
 * Returns a list directly under the root field, not under `zarvoWeatherData`. Without
 * `$includeCurrentConditions` it is up to the service whether the hits have `conditions`, so
 * readers must be ready for a hit without them. The temperature comes as text with a separate
 * unit, not as a number.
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
