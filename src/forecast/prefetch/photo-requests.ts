import type { ApolloClient } from '@apollo/client';
import { GetLocationPhotoDocument } from '@/graphql/documents';
import type { GetLocationPhotoQueryVariables } from '@/graphql/generated/graphql';
import { backgroundRequest } from '@/graphql/link-chain/outage-links';
import { getResponseAge } from '@/graphql/response-age';
import type { ForecastPage } from '@/pager/forecast-pages';
import {
  getLocationPhotoId,
  getLocationPhotoSources,
  getLocationPhotoUri,
  LOCATION_PHOTO_TRANSFORMS,
} from '@/weather/location-photo';
import { inputOf, type VariablesContext } from './query-context';
import { ANY_AGE } from './weather-requests';

type PhotoOptions = {
  /** The greatest age of a cached record that is used. */
  maxAgeMs?: number;
  /** Asks for another photo than the cached one. */
  wantsOther?: boolean;
  /** Its failure counts as no outage. */
  isBackground?: boolean;
};

/** Fetches the photo records of pages, and loads the smallest image of each into the image cache. */
export function createPhotoRequests(client: ApolloClient, loadImage: (uri: string) => Promise<unknown>) {
  const loadedImages = new Set<string>();

  /** With `readLastSeen`, the variables name the cached photo, so that the service picks another one. */
  const getPhotoVariablesForPages = (
    pages: ForecastPage[],
    context: VariablesContext,
    readLastSeen: boolean,
  ) =>
    pages.flatMap((page): GetLocationPhotoQueryVariables[] => {
      const input = inputOf(page, context);
      if (!input) return [];
      const variables = { input, transformInputs: LOCATION_PHOTO_TRANSFORMS };
      const cached = readLastSeen ? client.readQuery({ query: GetLocationPhotoDocument, variables }) : null;
      const lastSeenPhotoId = getLocationPhotoId(cached);
      return [lastSeenPhotoId === null ? variables : { ...variables, lastSeenPhotoId }];
    });

  async function fetchPhoto(
    variables: GetLocationPhotoQueryVariables,
    { maxAgeMs = ANY_AGE, isBackground = false }: PhotoOptions,
  ) {
    const request = { query: GetLocationPhotoDocument, variables };
    const fetchPolicy = getResponseAge(client, request) > maxAgeMs ? 'network-only' : 'cache-first';
    const context = isBackground ? backgroundRequest : undefined;
    const { data } = await client.query({ ...request, fetchPolicy, errorPolicy: 'all', context });
    const [smallest] = getLocationPhotoSources(data, { isLandscape: false });
    const uri = smallest?.uri ?? getLocationPhotoUri(data);
    if (!uri || loadedImages.has(uri)) return;
    loadedImages.add(uri);
    await loadImage(uri);
  }

  return {
    prefetchLocationPhotosForPages: (
      pages: ForecastPage[],
      context: VariablesContext,
      options: PhotoOptions = {},
    ) =>
      Promise.allSettled(
        getPhotoVariablesForPages(pages, context, options.wantsOther ?? false).map((variables) =>
          fetchPhoto(variables, options),
        ),
      ),

    /** True also when the place has no photo. */
    hasPhotoRecord: (page: ForecastPage, context: VariablesContext) =>
      getPhotoVariablesForPages([page], context, false).every(
        (variables) => client.readQuery({ query: GetLocationPhotoDocument, variables }) !== null,
      ),
  };
}
