import { CombinedGraphQLErrors } from '@apollo/client/errors';
import type { SavedLocation } from '@/core/places';
import type { SearchLocationsQuery } from '@/graphql/generated/graphql';
import type { Translate } from '@/i18n';

/** A place as it is saved, with its weather at the moment where the service has told it. */
export type LocationSearchResult = SavedLocation & {
  conditions?: { temperatureText?: string; conditionIconName?: string };
};

/** "invalid-query": the service refused the text itself. */
export type SearchErrorKind = 'invalid-query' | 'other';

type FoundPlace = NonNullable<NonNullable<SearchLocationsQuery['zarvoWeatherSearchLocations']>[number]>;

const toText = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

function toConditions(
  { temperature, conditionIconName }: NonNullable<FoundPlace['conditions']>,
  t: Translate,
) {
  const value = toText(temperature?.valueText);
  return {
    temperatureText: value ? t('common.temperatureValue', { value }) : undefined,
    conditionIconName: conditionIconName ?? undefined,
  };
}

/** The places that were found, in the service's order. One without a name or an identifier costs itself only. */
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

/** A refused text is the user's to mend, any other failure is not. */
export function classifySearchError(error: unknown): SearchErrorKind {
  const isRefusal =
    CombinedGraphQLErrors.is(error) &&
    error.errors.some(({ extensions }) => {
      const violations = extensions?.violations;
      return (
        extensions?.classification === 'ValidationError' &&
        Array.isArray(violations) &&
        violations.some(isQueryFieldViolation)
      );
    });
  return isRefusal ? 'invalid-query' : 'other';
}
