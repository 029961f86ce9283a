import { type Coordinates, normalizeCoordinates } from '@/core/location';
import type { SavedLocation } from '@/core/places';
import type { ForecastPage } from '@/pager/forecast-pages';
import { breakpoints } from '@packages/design-system/theme/breakpoints';

export type ForecastLayout = 'oneColumn' | 'twoColumn';

/** At least one point of the sheet stays visible. */
const MIN_SHEET_SNAP_POINT = 1;
/** How far the sheet overlaps the photo at its lowest detent. */
const PHOTO_OVERLAP = 50;

export const getForecastLayout = (width: number): ForecastLayout =>
  width >= breakpoints.md ? 'twoColumn' : 'oneColumn';

/** The photo's full height, and the height it shrinks to as the sheet rises. */
export function getImageHeights(width: number, height: number) {
  const isLandscape = width > height;
  const maxImageHeight = width * (isLandscape ? 3 / 4 : 4 / 3);
  const minImageHeight = width * (isLandscape ? 9 / 16 : 3 / 4);
  // A small phone in landscape has one column too, but uncapped its photo would push the sheet off screen.
  if (!isLandscape && getForecastLayout(width) === 'oneColumn') return { maxImageHeight, minImageHeight };
  return {
    maxImageHeight: Math.min(maxImageHeight, 0.7 * height),
    minImageHeight: Math.min(minImageHeight, 0.55 * height),
  };
}

/** Positions of the sheet's top edge, in points from the top of the page. */
export const getSheetTops = (
  { maxImageHeight, minImageHeight }: ReturnType<typeof getImageHeights>,
  headerHeight: number,
) => ({
  /** The lowest detent. */
  snapTop0: maxImageHeight - PHOTO_OVERLAP,
  /** Where the photo has shrunk to `minImageHeight`. Not a detent. */
  snapTop1: minImageHeight - PHOTO_OVERLAP,
  /** The highest detent, just below the header. */
  snapTop2: headerHeight + 4,
});

/** The sheet's visible height with its top edge at `sheetTop`. */
export function getSheetSnapPoint(containerHeight: number, sheetTop: number): number {
  'worklet';
  return Math.max(MIN_SHEET_SNAP_POINT, containerHeight - sheetTop);
}

export function getPageCentroidCoordinates(
  page: ForecastPage,
  savedLocations: SavedLocation[],
): Coordinates | null {
  const place = savedLocations.find(({ woeid }) => woeid === page.woeid);
  const { centroidLatitude: latitude, centroidLongitude: longitude } = place ?? {};
  return latitude == null || longitude == null ? null : normalizeCoordinates(latitude, longitude);
}
