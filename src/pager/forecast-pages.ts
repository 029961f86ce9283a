import type { Coordinates } from '@/core/location';
import { buildWeatherQueryInput, type WeatherQueryInput } from '@/graphql/query-input';

export type ForecastPage = {
  /** "current-location", or "saved-" and the place's identifier. */
  key: string;
  type: 'current' | 'saved';
  /** Null on the current-location page. */
  woeid: number | null;
};

export const currentLocationPage: ForecastPage = { key: 'current-location', type: 'current', woeid: null };

export const listPages = (hasCurrentLocation: boolean, woeids: number[]): ForecastPage[] => [
  ...(hasCurrentLocation ? [currentLocationPage] : []),
  ...woeids.map((woeid) => ({ key: `saved-${woeid}`, type: 'saved' as const, woeid })),
];

/**
 * The variables that identify a page's place: a saved place's id, or the position on the current-location page (null
 * without a fix). Pages read only the cache, so whoever fetches for a page must use exactly this input.
 */
export const getPageQueryInput = (
  { woeid }: Pick<ForecastPage, 'woeid'>,
  position: Coordinates | null | undefined,
): WeatherQueryInput | null => buildWeatherQueryInput({ woeid, coordinates: position });

/** 0 for the current location (null), and for a place that has no page. */
export const findPageOfPlace = (pages: ForecastPage[], woeid: number | null): number =>
  Math.max(
    0,
    pages.findIndex((page) => page.woeid === woeid),
  );

/**
 * The new index of the current page after the list has changed, so that the same place stays in view. Index 0 stays
 * 0: a location that is granted later comes into view there.
 */
export function followPage(index: number, before: ForecastPage[], after: ForecastPage[]): number {
  if (index === 0) return 0;
  const next = after.findIndex(({ key }) => key === before[index]?.key);
  return next === -1 ? index : next;
}
