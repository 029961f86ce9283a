import type { ApolloClient, FetchPolicy } from '@apollo/client';
import { GetLocationPhotoDocument } from '@/graphql/documents';
import type { GetLocationPhotoQueryVariables } from '@/graphql/generated/graphql';
import type { ForecastPage } from '@/pager/forecast-pages';
import {
  getLocationPhotoId,
  getLocationPhotoSources,
  getLocationPhotoUri,
  LOCATION_PHOTO_TRANSFORMS,
} from '@/weather/location-photo';
import { inputOf, type VariablesContext } from './query-context';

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

  async function fetchPhoto(variables: GetLocationPhotoQueryVariables, fetchPolicy: FetchPolicy) {
    const { data } = await client.query({
      query: GetLocationPhotoDocument,
      variables,
      fetchPolicy,
      errorPolicy: 'all',
    });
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
      fetchPolicy: FetchPolicy = 'cache-first',
      readLastSeen = false,
    ) =>
      Promise.allSettled(
        getPhotoVariablesForPages(pages, context, readLastSeen).map((variables) =>
          fetchPhoto(variables, fetchPolicy),
        ),
      ),
  };
}
