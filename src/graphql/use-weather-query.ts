import { NetworkStatus, type OperationVariables, type TypedDocumentNode } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { useUnitsPreference } from '@/core/units';
import { useCurrentLanguage } from '@/i18n';
import { withWeatherVariables } from './query-input';

type WeatherQueryOptions<Data, Variables extends OperationVariables> = Omit<
  useQuery.Options<Data, Variables>,
  'variables'
> & { variables?: Variables };

/**
 * A failed refetch empties a query, also for the time of the next one, and an identical later response does not fill
 * it again. In every other state Apollo has read the cache itself.
 */
const mayHaveLostData = (status: NetworkStatus) =>
  status === NetworkStatus.error || status === NetworkStatus.refetch;

const SKIPPED = { data: undefined, error: undefined, loading: false, networkStatus: NetworkStatus.ready };

/**
 * Runs a weather document in the user's units and language, and again when these change.
 *
 * Data that has been shown stays until newer data arrives, whatever a request does. `loading` is true only while there
 * is none. `error` can come beside data, so look for the part you show first: a partial response has both. With
 * `notifyOnNetworkStatusChange`, `loading` turns true during a refetch too, also beside data.
 */
export function useWeatherQuery<Data, Variables extends OperationVariables>(
  document: TypedDocumentNode<Data, Variables>,
  options: WeatherQueryOptions<NoInfer<Data>, NoInfer<Variables>>,
) {
  const { resolvedUnitSystem } = useUnitsPreference();
  const language = useCurrentLanguage();
  const result: useQuery.Result<Data, Variables> = useQuery(document, {
    notifyOnNetworkStatusChange: false,
    ...options,
    variables: withWeatherVariables(document, options.variables, resolvedUnitSystem, language),
    errorPolicy: 'all',
  });
  const { client, variables, previousData, refetch } = result;
  // Apollo keeps the last result of a query that is skipped later.
  const { data, error, loading, networkStatus } = options.skip ? SKIPPED : result;
  const cached =
    !data && mayHaveLostData(networkStatus) ? client.readQuery({ query: document, variables }) : null;
  const shown = (data ?? cached ?? undefined) as Data | undefined;
  return {
    data: shown,
    error,
    loading: loading && (!shown || options.notifyOnNetworkStatusChange === true),
    variables,
    previousData,
    refetch,
  };
}
