/*
 * Asks for the radar frames of a map section within a time range, and names the type of the
 * answer.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import type { RadarTilesQuery, RadarTilesQueryVariables } from '../generated/graphql';

/**
 * Only the null of `zarvoWeatherMap` is removed; if `radarTiles` itself is nullable in the
 * generated type, it stays so here.
 */
export type RadarTilesData = NonNullable<RadarTilesQuery['zarvoWeatherMap']>['radarTiles'];

/**
 * The area goes to the outer field and the time range to the inner one; no variable may be left
 * out.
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
