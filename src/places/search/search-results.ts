import { CombinedGraphQLErrors } from '@apollo/client/errors';
import type { SavedLocation } from '@/core/places';
import type { SearchedLocationConditions } from '@/graphql/documents/location';
import type { SearchLocationsQuery } from '@/graphql/generated/graphql';
import type { Translate } from '@/i18n';

/** Has the shape of a saved place, so it can be saved unchanged. */
export type LocationSearchResult = SavedLocation & {
  conditions?: { temperatureText?: string; conditionIconName?: string };
};

/** "invalid-query": the service rejected the search text. */
export type SearchErrorKind = 'invalid-query' | 'other';

const toText = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

function toConditions({ temperature, conditionIconName }: SearchedLocationConditions, t: Translate) {
  const value = toText(temperature?.valueText);
  return {
    temperatureText: value ? t('common.temperatureValue', { value }) : undefined,
    conditionIconName: conditionIconName ?? undefined,
  };
}

/** Keeps the order of the response, and skips entries without a name or a valid WOEID. */
export const mapResults = (data: SearchLocationsQuery | undefined, t: Translate): LocationSearchResult[] =>
  (data?.zarvoWeatherSearchLocations ?? []).flatMap((place) => {
    const name = toText(place?.name);
    if (!place || !name || !Number.isInteger(place.woeid) || place.woeid! < 1) return [];
    return {
      woeid: place.woeid!,
      name,
      displayName: toText(place.displayName) || undefined,
      contextLabel: toText(place.contextLabel),
      centroidLatitude: place.latitude ?? undefined,
      centroidLongitude: place.longitude ?? undefined,
      conditions: place.conditions ? toConditions(place.conditions, t) : undefined,
    };
  });

function isQueryFieldViolation(violation: unknown) {
  const path = (violation as { propertyPath?: unknown } | null)?.propertyPath;
  return Array.isArray(path) && path.at(-1) === 'query';
}

function isUserQueryValidationError({ extensions }: CombinedGraphQLErrors['errors'][number]) {
  const violations = extensions?.violations;
  return (
    extensions?.classification === 'ValidationError' &&
    Array.isArray(violations) &&
    violations.some(isQueryFieldViolation)
  );
}

export function classifySearchError(error: unknown): SearchErrorKind | undefined {
  if (!error) return undefined;
  const isInvalidQuery = CombinedGraphQLErrors.is(error) && error.errors.some(isUserQueryValidationError);
  return isInvalidQuery ? 'invalid-query' : 'other';
}
