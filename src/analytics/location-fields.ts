import type { WeatherQueryInput } from '@/graphql/query-input';

type Named = { name?: string | null } | null;

/** A place as the weather service describes it. */
type AnalyticsLocation = {
  woeid?: number | null;
  name?: string | null;
  town?: Named;
  region?: Named;
  country?: Named;
};

type Texts = Record<string, string>;
type LocationScreenView = { key: string; params: Texts };

const withoutEmpty = (fields: Record<string, string | null | undefined>): Texts =>
  Object.fromEntries(Object.entries(fields).filter((field): field is [string, string] => Boolean(field[1])));

/** What analytics learns of a place. A place within a town is told as its suburb. */
export function getLocationAnalyticsFields(
  location?: AnalyticsLocation | null,
  fallbackWoeid?: number | null,
): Texts {
  const town = location?.town?.name;
  return withoutEmpty({
    zWoeID: (location?.woeid ?? fallbackWoeid)?.toString(),
    zSuburb: town && location?.name,
    zCity: town || location?.name,
    zState: location?.region?.name,
    zCountry: location?.country?.name,
  });
}

/** Whether the place is where the user is, or one that the user picked. */
export const getLocationStatusFields = (isCurrentLocation: boolean): Texts =>
  isCurrentLocation
    ? { zLocationStatus: 'current_location', zAuthState: 'inferred' }
    : { zLocationStatus: 'user_selected', zAuthState: 'declared' };

export function getLocationDependencyKey(location?: AnalyticsLocation | null): string {
  if (!location) return '';
  const { woeid, name, town, region, country } = location;
  return [woeid, name, town?.name, region?.name, country?.name].map((part) => part ?? '').join('|');
}

export function getQueryInputDependencyKey(input?: WeatherQueryInput | null): string {
  if (!input) return '';
  return 'woeid' in input ? `woeid:${input.woeid}` : `coords:${input.latitude},${input.longitude}`;
}

/**
 * The part of a screen view that tells the place on screen; another place is another view. A screen that was given
 * no place of its own shows the ambient one: the place selected in the application.
 */
export function getLocationScreenView(
  location: AnalyticsLocation | null | undefined,
  input: WeatherQueryInput | null | undefined,
  isAmbientFallback: boolean,
): LocationScreenView {
  const woeid = input && 'woeid' in input ? input.woeid : undefined;
  return {
    key: `${getQueryInputDependencyKey(input)}|${getLocationDependencyKey(location)}`,
    params: {
      ...getLocationAnalyticsFields(location, woeid),
      ...(input && getLocationStatusFields(isAmbientFallback || woeid === undefined)),
    },
  };
}
