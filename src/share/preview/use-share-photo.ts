import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { Image } from 'expo-image';
import { useState } from 'react';
import { logHandledError } from '@/core/telemetry';
import { useSingleFlight } from '@/core/use-single-flight';
import { GetLocationPhotoDocument } from '@/graphql/documents';
import type { GetLocationPhotoQuery } from '@/graphql/generated/graphql';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import {
  getLocationPhotoId,
  getLocationPhotoSources,
  LOCATION_PHOTO_TRANSFORMS,
  type LocationPhotoSource,
} from '@/weather/location-photo';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import { isSharePhotoId } from '../share-links';

/** As long as a request may take. The card stays dipped and Share disabled until the download ends. */
const DOWNLOAD_LIMIT_MS = 30_000;

type SharePhoto = {
  /** Null unless a share link can name the photo. */
  photoId: string | null;
  sources: LocationPhotoSource[] | null;
};

export type SharePhotoState = SharePhoto & {
  requestNewImage: () => Promise<void>;
  loading: boolean;
  /** A requested photo has replaced the first one. */
  replaced: boolean;
  /** The service has no other photo of the place. */
  exhausted: boolean;
  /** The query of the first photo has settled, or is not run. */
  resolved: boolean;
};

type NewImageResult = { replacement?: SharePhoto; exhausted?: boolean };

function toSharePhoto(data: GetLocationPhotoQuery | undefined): SharePhoto {
  const photoId = getLocationPhotoId(data);
  if (!isSharePhotoId(photoId)) return { photoId: null, sources: null };
  const sources = getLocationPhotoSources(data, { isLandscape: false });
  return { photoId, sources: sources.length > 0 ? sources : null };
}

async function download(sources: LocationPhotoSource[]) {
  const createError = () => new Error('New share photo failed to download');
  const prefetch = Image.prefetch(sources.map(({ uri }) => uri));
  if (!(await withTimeLimit('Share photo', DOWNLOAD_LIMIT_MS, prefetch, createError))) throw createError();
}

async function fetchNewImage(
  client: ApolloClient,
  input: WeatherQueryInput,
  lastSeenPhotoId: string | null,
): Promise<NewImageResult> {
  try {
    // no-cache: the forecast's cover photo reads the same cache entry, and must not change.
    const { data } = await client.query({
      query: GetLocationPhotoDocument,
      variables: {
        input,
        transformInputs: LOCATION_PHOTO_TRANSFORMS,
        ...(lastSeenPhotoId && { lastSeenPhotoId }),
      },
      fetchPolicy: 'no-cache',
    });
    const photo = toSharePhoto(data);
    if (photo.photoId && photo.photoId === lastSeenPhotoId) return { exhausted: true };
    if (!photo.sources) return {};
    await download(photo.sources);
    return { replacement: photo };
  } catch (error) {
    logHandledError(error, { feature: 'share', stage: 'new-image' });
    return {};
  }
}

/** The photo behind the cards: at first the forecast's cover photo, then whichever the user asks for. */
export function useSharePhoto(input: WeatherQueryInput | null): SharePhotoState {
  const client = useApolloClient();
  const runExclusively = useSingleFlight();
  const [request, setRequest] = useState<NewImageResult & { loading: boolean }>({ loading: false });
  const { data, loading } = useWeatherQuery(GetLocationPhotoDocument, {
    variables: { input, transformInputs: LOCATION_PHOTO_TRANSFORMS },
    skip: !input,
    fetchPolicy: 'cache-first',
  });
  const photo = request.replacement ?? toSharePhoto(data);

  async function replacePhoto() {
    if (!input) return;
    setRequest((previous) => ({ ...previous, loading: true }));
    const result = await fetchNewImage(client, input, photo.photoId);
    setRequest((previous) => ({ ...previous, ...result, loading: false }));
  }

  return {
    ...photo,
    requestNewImage: () => runExclusively(replacePhoto),
    loading: request.loading,
    replaced: request.replacement !== undefined,
    exhausted: request.exhausted ?? false,
    resolved: !loading,
  };
}
