import type { ApolloClient } from '@apollo/client';
import { ResolveMigrationLocationDocument } from '@/graphql/documents';
import type { LegacyPlace, LegacyPlaces } from './legacy-snapshot';

async function resolvePlace(client: ApolloClient, woeid: number): Promise<LegacyPlace | null> {
  const { data } = await client.query({
    query: ResolveMigrationLocationDocument,
    variables: { woeid },
    fetchPolicy: 'cache-first',
  });
  const location = data?.zarvoWeatherData?.location;
  if (!location?.name) return null;
  return {
    woeid,
    name: location.name,
    displayName: location.displayName ?? undefined,
    contextLabel: location.contextLabel ?? undefined,
    centroidLatitude: location.latitude ?? undefined,
    centroidLongitude: location.longitude ?? undefined,
  };
}

/**
 * A `resolveLocations` for legacy data that holds identifiers only, as on iOS; Android's rows carry the names.
 * A place that fails to resolve is left out.
 */
export const createGatewayPlaceResolver =
  (client: ApolloClient) =>
  async (woeids: number[]): Promise<LegacyPlaces> => {
    const places = await Promise.all(woeids.map((woeid) => resolvePlace(client, woeid).catch(() => null)));
    return new Map(places.flatMap((place) => (place ? [[place.woeid, place] as const] : [])));
  };
