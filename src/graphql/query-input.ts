import type { DocumentNode, OperationVariables, TypedDocumentNode } from '@apollo/client';
import { DEFAULT_LANGUAGE } from '@/i18n/detection';
import type { ZarvoWeatherUnitSystem } from './generated/graphql';

/** The place of a weather query. Unused variables stay absent: a null would be part of the cache key. */
export type WeatherQueryInput = { woeid: number } | { latitude: number; longitude: number };

/** GraphQL's Int. The service rejects a larger identifier, and a rejected forecast query counts as an outage. */
export const MAX_WOEID = 2 ** 31 - 1;

type Place = {
  woeid?: number | null;
  coordinates?: { latitude: number; longitude: number } | null;
};

/** Null without a usable identifier or coordinates; callers then skip their query. */
export function buildWeatherQueryInput({ woeid, coordinates }: Place): WeatherQueryInput | null {
  if (Number.isFinite(woeid)) return { woeid: woeid! };
  const { latitude, longitude } = coordinates ?? {};
  return Number.isFinite(latitude) && Number.isFinite(longitude)
    ? { latitude: latitude!, longitude: longitude! }
    : null;
}

export const documentDeclaresTopLevelVariable = (document: DocumentNode, name: string): boolean =>
  document.definitions.some(
    (definition) =>
      definition.kind === 'OperationDefinition' &&
      definition.variableDefinitions?.some(({ variable }) => variable.name.value === name),
  );

/** Fills in `unit` and `lang` where the document declares them and the caller has not set them. */
export function withWeatherVariables<Variables extends OperationVariables>(
  document: TypedDocumentNode<unknown, Variables>,
  variables: NoInfer<Variables> | undefined,
  unitSystem: ZarvoWeatherUnitSystem,
  language?: string,
): Variables {
  const defaults = { unit: unitSystem, lang: language || DEFAULT_LANGUAGE };
  const missing = Object.entries(defaults).filter(
    ([name]) => documentDeclaresTopLevelVariable(document, name) && variables?.[name] == null,
  );
  return { ...variables, ...Object.fromEntries(missing) } as Variables;
}

/** Query options that read a place from the cache if it is there, and skip the query without a place. */
export const cacheFirst = (input: WeatherQueryInput | null) =>
  ({ variables: input ?? {}, skip: !input, fetchPolicy: 'cache-first' }) as const;
