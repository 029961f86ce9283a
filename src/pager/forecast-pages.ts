export type ForecastPage = {
  /** "current-location", or "saved-" and the place's identifier. */
  key: string;
  type: 'current' | 'saved';
  /** Null on the page of the current location. */
  woeid: number | null;
};

const currentLocationPage: ForecastPage = { key: 'current-location', type: 'current', woeid: null };

export const listPages = (hasCurrentLocation: boolean, woeids: number[]): ForecastPage[] => [
  ...(hasCurrentLocation ? [currentLocationPage] : []),
  ...woeids.map((woeid) => ({ key: `saved-${woeid}`, type: 'saved' as const, woeid })),
];

/** The first page for the current location, and for a place that has no page. */
export const findPageOfPlace = (pages: ForecastPage[], woeid: number | null): number =>
  Math.max(
    0,
    pages.findIndex((page) => page.woeid === woeid),
  );

/**
 * Where the page at an index has gone when the list changes, so that the user goes on looking at the same place.
 * The first position is kept instead: a location that is granted later comes into view there.
 */
export function followPage(index: number, before: ForecastPage[], after: ForecastPage[]): number {
  if (index === 0) return 0;
  const next = after.findIndex(({ key }) => key === before[index]?.key);
  return next === -1 ? index : next;
}
