import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { useUnitsPreference } from '@/core/units';
import { useCurrentLanguage } from '@/i18n';
import { withWeatherVariables } from './query-input';

type WeatherQueryOptions<Data, Variables extends OperationVariables> = Omit<
  useQuery.Options<Data, Variables>,
  'variables'
> & { variables?: Variables };

/** Whether any part of the place is there. A response whose only part failed has data, but no weather. */
function holdsWeather(data: unknown): boolean {
  const place = (data as { zarvoWeatherData?: object | null } | null)?.zarvoWeatherData;
  return Object.entries(place ?? {}).some(([field, part]) => field !== '__typename' && part !== null);
}

/**
 * A failed `refetch` leaves Apollo's result with an error and without data, and it stays so until the cached data
 * changes, which an identical later response does not do. A failed retry must take nothing away, so this falls
 * back on the cache.
 */
function withCachedFallback<Data, Variables extends OperationVariables>(
  result: useQuery.Result<Data, Variables>,
): typeof result {
  if (!result.error && !result.loading) return result;
  const { query, fetchPolicy } = result.observable.options;
  const readCache = () => result.client.readQuery({ query, variables: result.observable.variables });
  // A revalidating query keeps its error beside the cached data, and that data while it is retried.
  if (fetchPolicy === 'cache-and-network') {
    const data = holdsWeather(result.data) ? null : readCache();
    return holdsWeather(data) ? ({ ...result, data, dataState: 'complete' } as typeof result) : result;
  }
  if (!result.error) return result;
  // With cache-first, an error beside data may belong to the first request, and the caller has to see that one.
  const mayBeRetry = fetchPolicy === 'cache-only' || (fetchPolicy === 'cache-first' && !result.data);
  const data = mayBeRetry ? readCache() : null;
  if (!holdsWeather(data)) return result;
  return { ...result, data, dataState: 'complete', error: undefined } as typeof result;
}

/**
 * Runs a weather document in the user's units and language, and again when these change. Errors come beside the
 * data, never in its place: a partial response still has something to show.
 */
export function useWeatherQuery<Data, Variables extends OperationVariables>(
  document: TypedDocumentNode<Data, Variables>,
  options: WeatherQueryOptions<NoInfer<Data>, NoInfer<Variables>>,
) {
  const { resolvedUnitSystem } = useUnitsPreference();
  const language = useCurrentLanguage();
  const result = useQuery(document, {
    ...options,
    variables: withWeatherVariables(document, options.variables, resolvedUnitSystem, language),
    errorPolicy: 'all',
  });
  return withCachedFallback(result as useQuery.Result<Data, Variables>) as typeof result;
}
