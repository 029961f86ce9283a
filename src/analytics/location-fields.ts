/*
 * Turns a place, and the query input that led to it, into flat string fields for events and into
 * keys that reveal a change of place. `getLocationScreenView` combines the helpers: the two
 * dependency keys form its `key`, and the place and status fields form its `params`. A missing
 * place or input is accepted throughout.
 */
import type { WeatherQueryInput } from '@/graphql/query-input';

type Named = { name?: string | null } | null;

type AnalyticsLocation = {
  woeid?: number | null;
  name?: string | null;
  town?: Named;
  region?: Named;
  country?: Named;
};

type Fields = Record<string, string>;
type LocationScreenView = { key: string; params: Fields };

/**
 * Tests truthiness, so an empty string is dropped along with null and undefined. A woeid of 0
 * stays, because it is already the string '0' here.
 */
const withoutEmpty = (fields: Record<string, string | null | undefined>): Fields =>
  Object.fromEntries(Object.entries(fields).filter((field): field is [string, string] => Boolean(field[1])));

export const getWoeIdField = (woeid?: number | null): Fields => withoutEmpty({ zWoeID: woeid?.toString() });

/** A place that has a town is reported as a suburb of that town. */
export function getLocationAnalyticsFields(
  location?: AnalyticsLocation | null,
  fallbackWoeid?: number | null,
): Fields {
  // An empty or missing town drops `zSuburb`, and the place's own name becomes the city.
  const town = location?.town?.name;
  return withoutEmpty({
    ...getWoeIdField(location?.woeid ?? fallbackWoeid),
    zSuburb: town && location?.name,
    zCity: town || location?.name,
    zState: location?.region?.name,
    zCountry: location?.country?.name,
  });
}

export const getLocationStatusFields = (isCurrentLocation: boolean): Fields =>
  isCurrentLocation
    ? { zLocationStatus: 'current_location', zAuthState: 'inferred' }
    : { zLocationStatus: 'user_selected', zAuthState: 'declared' };

export function getLocationDependencyKey(location?: AnalyticsLocation | null): string {
  if (!location) return '';
  const { woeid, name, town, region, country } = location;
  // Missing parts keep their slot, so the same name in another role gives another key: a lone name
  // 'Oslo' gives '|Oslo|||'.
  return [woeid, name, town?.name, region?.name, country?.name].map((part) => part ?? '').join('|');
}

export function getQueryInputDependencyKey(input?: WeatherQueryInput | null): string {
  if (!input) return '';
  return 'woeid' in input ? `woeid:${input.woeid}` : `coords:${input.latitude},${input.longitude}`;
}

/**
 * The `key` and `params` for `useScreenView` on a screen that shows one place. `isAmbientFallback` is true when the
 * route named no place and the screen fell back on the app's current selection.
 */
export function getLocationScreenView(
  location: AnalyticsLocation | null | undefined,
  input: WeatherQueryInput | null | undefined,
  isAmbientFallback: boolean,
): LocationScreenView {
  // Coordinates leave this undefined, and the status is then 'current_location' even when
  // `isAmbientFallback` is false.
  const woeid = input && 'woeid' in input ? input.woeid : undefined;
  return {
    key: `${getQueryInputDependencyKey(input)}|${getLocationDependencyKey(location)}`,
    params: {
      ...getLocationAnalyticsFields(location, woeid),
      ...(input && getLocationStatusFields(isAmbientFallback || woeid === undefined)),
    },
  };
}
