import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { useUnitsPreference } from '@/core/units';
import { useCurrentLanguage } from '@/i18n';
import { withWeatherVariables } from './query-input';

type WeatherQueryOptions<Data, Variables extends OperationVariables> = Omit<
  useQuery.Options<Data, Variables>,
  'variables'
> & { variables?: Variables };

/**
 * Runs a weather document in the user's units and language, and again when these change. Errors come beside the
 * data, never in its place: half an answer still has something to show.
 */
export function useWeatherQuery<Data, Variables extends OperationVariables>(
  document: TypedDocumentNode<Data, Variables>,
  options: WeatherQueryOptions<NoInfer<Data>, NoInfer<Variables>>,
) {
  const { resolvedUnitSystem } = useUnitsPreference();
  const language = useCurrentLanguage();
  return useQuery(document, {
    ...options,
    variables: withWeatherVariables(document, options.variables, resolvedUnitSystem, language),
    errorPolicy: 'all',
  });
}
