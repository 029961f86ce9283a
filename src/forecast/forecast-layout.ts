import { type Coordinates, normalizeCoordinates } from '@/core/location';
import type { SavedLocation } from '@/core/places';
import type { ForecastPage } from '@/pager/forecast-pages';
import { breakpoints } from '@design-system/theme/breakpoints';

export type ForecastLayout = 'oneColumn' | 'twoColumn';

/** The smallest sheet still shows a point of itself. */
const MIN_SHEET_SNAP_POINT = 1;
/** How far the resting sheet covers the lower edge of the photo. */
const PHOTO_OVERLAP = 50;

export const getForecastLayout = (width: number): ForecastLayout =>
  width >= breakpoints.md ? 'twoColumn' : 'oneColumn';

/** The height of the photo, and the height that is left of it while the sheet rises. */
export function getImageHeights(width: number, height: number) {
  const isLandscape = width > height;
  const maxImageHeight = width * (isLandscape ? 3 / 4 : 4 / 3);
  const minImageHeight = width * (isLandscape ? 9 / 16 : 3 / 4);
  if (getForecastLayout(width) === 'oneColumn') return { maxImageHeight, minImageHeight };
  return {
    maxImageHeight: Math.min(maxImageHeight, 0.7 * height),
    minImageHeight: Math.min(minImageHeight, 0.55 * height),
  };
}

/**
 * Where the top of the sheet lies, in points from the top of the page: at rest, where the photo has shrunk to its
 * smaller height, and fully raised.
 */
export const getSheetTops = (
  { maxImageHeight, minImageHeight }: ReturnType<typeof getImageHeights>,
  headerHeight: number,
) => ({
  rest: maxImageHeight - PHOTO_OVERLAP,
  photoShrunk: minImageHeight - PHOTO_OVERLAP,
  raised: headerHeight + 4,
});

/** How much of a sheet is visible when its top lies there. */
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
