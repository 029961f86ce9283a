/*
 * Tells which place the Apollo cache holds for given coordinates, or null if it holds none.
 */
import type { ApolloClient } from '@apollo/client';
import { GetNotificationLocationDocument } from '@/graphql/documents/location';
import type { ZarvoWeatherUnitSystem } from '@/graphql/generated/graphql';
import { getCurrentLanguage } from '@/i18n/i18n';

type Coordinates = { latitude: number; longitude: number };

/** The place at the coordinates, from the cache only. Sends no request and never throws. */
export function readCurrentLocationWoeid(
  client: ApolloClient,
  { latitude, longitude }: Coordinates,
  unit: ZarvoWeatherUnitSystem,
): number | null {
  try {
    // Coordinates, language and unit must equal those of the request that filled the cache.
    const data = client.readQuery({
      query: GetNotificationLocationDocument,
      variables: { latitude, longitude, lang: getCurrentLanguage(), unit },
    });
    // A cache miss gives null from `readQuery`, so it ends like a response without a place.
    return data?.zarvoWeatherData?.location?.woeid ?? null;
  } catch {
    return null;
  }
}
