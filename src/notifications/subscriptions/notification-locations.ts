import type { ApolloClient } from '@apollo/client';
import type { Coordinates } from '@/core/location';
import type { UnitSystem } from '@/core/units';
import { GetNotificationLocationDocument } from '@/graphql/documents';
import { buildWeatherQueryInput, type WeatherQueryInput, withWeatherVariables } from '@/graphql/query-input';
import { getCurrentLanguage } from '@/i18n/i18n';
import { CURRENT_LOCATION_KEY, type LocationKey } from '../notification-preferences-record';

/** The geohash is as the service sent it, not yet validated. */
export type ResolvedNotificationLocation = { woeid: number; geohash?: string };
export type ResolvedLocations = ReadonlyMap<LocationKey, ResolvedNotificationLocation>;

async function fetchResolvedLocation(
  client: ApolloClient,
  input: WeatherQueryInput,
  unit: UnitSystem,
): Promise<ResolvedNotificationLocation | null> {
  const query = GetNotificationLocationDocument;
  const variables = withWeatherVariables(query, input, unit, getCurrentLanguage());
  try {
    const { data } = await client.query({ query, variables, fetchPolicy: 'cache-first' });
    const location = data?.zarvoWeatherData?.location;
    return location?.woeid ? { woeid: location.woeid, geohash: location.geohash ?? undefined } : null;
  } catch {
    return null;
  }
}

/** Holds only the keys that resolved. Never rejects. */
export async function resolveNotificationLocations(
  client: ApolloClient,
  keys: LocationKey[],
  currentCoords: Coordinates | null,
  unit: UnitSystem,
): Promise<ResolvedLocations> {
  const resolved = new Map<LocationKey, ResolvedNotificationLocation>();
  await Promise.all(
    keys.map(async (key) => {
      const place = key === CURRENT_LOCATION_KEY ? { coordinates: currentCoords } : { woeid: key };
      const input = buildWeatherQueryInput(place);
      const location = input && (await fetchResolvedLocation(client, input, unit));
      if (location) resolved.set(key, location);
    }),
  );
  return resolved;
}
