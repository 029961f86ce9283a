export type ForecastScreenStateInput = {
  isSavedLocationsHydrated: boolean;
  hasSavedLocations: boolean;
  selectedWoeid: number | null | undefined;
  isLocationLoading: boolean;
  permissionDenied: boolean;
  errorMsg: string | null;
  location: object | null;
};

/** The face that the home of the forecast shows. */
export type ForecastScreenState = 'loading' | 'permissionDenied' | 'locationError' | 'ready';

/**
 * The launch splash and the forecast both follow this rule, so the splash leaves with the very change that gives
 * the forecast something to show.
 */
export function resolveForecastScreenState({
  isSavedLocationsHydrated,
  hasSavedLocations,
  selectedWoeid,
  isLocationLoading,
  permissionDenied,
  errorMsg,
  location,
}: ForecastScreenStateInput): ForecastScreenState {
  if (!isSavedLocationsHydrated) return 'loading';
  if (selectedWoeid != null || hasSavedLocations) return 'ready';
  if (isLocationLoading) return 'loading';
  if (location) return 'ready';
  // Without a denial or an error the permission has not been asked for: the same face offers to ask.
  return errorMsg && !permissionDenied ? 'locationError' : 'permissionDenied';
}
