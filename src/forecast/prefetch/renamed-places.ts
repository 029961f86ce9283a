import type { ApolloClient } from '@apollo/client';
import type { SavedLocation } from '@/core/places';
import { GetLocationConditionDocument } from '@/graphql/documents';
import { withWeatherVariables } from '@/graphql/query-input';
import type { VariablesContext } from './query-context';

/** The saved places whose cached names differ from the stored ones, with the new names. */
export const findRenamedPlaces = (
  client: ApolloClient,
  savedLocations: SavedLocation[],
  { unitSystem, language }: VariablesContext,
): SavedLocation[] =>
  savedLocations.flatMap((saved) => {
    const query = GetLocationConditionDocument;
    const variables = withWeatherVariables(query, { woeid: saved.woeid }, unitSystem, language);
    const location = client.readQuery({ query, variables })?.zarvoWeatherData?.location;
    if (!location?.name) return [];
    const { name, displayName, contextLabel } = location;
    const current = {
      ...saved,
      name,
      displayName: displayName ?? undefined,
      contextLabel: contextLabel ?? '',
    };
    const isRenamed =
      current.name !== saved.name ||
      current.displayName !== saved.displayName ||
      current.contextLabel !== saved.contextLabel;
    return isRenamed ? [current] : [];
  });
