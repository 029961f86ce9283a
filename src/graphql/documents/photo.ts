/*
 * Asks for a photo of a place, with its attribution and the image in the versions that
 * `$transformInputs` describes. That list is required, though GraphQL accepts an empty one.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import type { GetLocationPhotoQuery, GetLocationPhotoQueryVariables } from '../generated/graphql';
import type { At } from '../response-types';

/**
 * Includes `id`, the value to hand back as `lastSeenPhotoId` when another photo is wanted.
 */
export type LocationPhoto = At<GetLocationPhotoQuery, 'zarvoWeatherData.photo'>;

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
