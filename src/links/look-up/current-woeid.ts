import { type ApolloClient, CombinedGraphQLErrors } from '@apollo/client';
import type { Coordinates } from '@/core/location';
import { logHandledError, logMessage } from '@/core/telemetry';
import { GetLocationConditionDocument, GetNotificationLocationDocument } from '@/graphql/documents/location';
import type { ZarvoWeatherUnitSystem } from '@/graphql/generated/graphql';
import { buildWeatherQueryInput, withWeatherVariables } from '@/graphql/query-input';
import { getCurrentLanguage } from '@/i18n/i18n';
import { TimeLimitError, withTimeLimit } from '@packages/platform/with-time-limit';

const LOOKUP_TIMEOUT_MS = 2000;
const attributes = { feature: 'universal-links', stage: 'current-woeid' };

export const logCurrentWoeidWarning = (problem: string, details?: Record<string, string>): void =>
  logMessage(`universal-links: current-woeid ${problem}`, 'warning', { ...attributes, ...details });

/** The place at the coordinates, from the cache only. Sends no request and never throws. */
export function readCurrentLocationWoeid(
  client: ApolloClient,
  { latitude, longitude }: Coordinates,
  unit: ZarvoWeatherUnitSystem,
): number | null {
  try {
    const data = client.readQuery({
      query: GetNotificationLocationDocument,
      variables: { latitude, longitude, lang: getCurrentLanguage(), unit },
    });
    return data?.zarvoWeatherData?.location?.woeid ?? null;
  } catch {
    return null;
  }
}

/** The place at the coordinates, or null. A slow query is not aborted: the forecast page shares it. */
export async function fetchCurrentWoeid(
  client: ApolloClient,
  coordinates: Coordinates,
  unitSystem: ZarvoWeatherUnitSystem,
): Promise<number | null> {
  const query = GetLocationConditionDocument;
  const input = buildWeatherQueryInput({ coordinates }) ?? undefined;
  const variables = withWeatherVariables(query, input, unitSystem, getCurrentLanguage());
  try {
    const request = client.query({ query, variables, fetchPolicy: 'cache-first', errorPolicy: 'all' });
    const { data, error } = await withTimeLimit('Current place lookup', LOOKUP_TIMEOUT_MS, request);
    // With errorPolicy "all", a failed request resolves too.
    if (error && !CombinedGraphQLErrors.is(error)) throw error;
    const woeid = data?.zarvoWeatherData?.location?.woeid ?? null;
    if (woeid === null) logCurrentWoeidWarning('lookup failed');
    return woeid;
  } catch (error) {
    if (error instanceof TimeLimitError)
      logCurrentWoeidWarning('lookup timed out', { timeoutMs: `${LOOKUP_TIMEOUT_MS}` });
    else logHandledError(error, attributes);
    return null;
  }
}
