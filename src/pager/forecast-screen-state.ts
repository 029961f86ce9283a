export type ForecastScreenStateInput = {
  isSavedLocationsHydrated: boolean;
  hasSavedLocations: boolean;
  selectedWoeid: number | null | undefined;
  isLocationLoading: boolean;
  permissionDenied: boolean;
  errorMsg: string | null;
  location: object | null;
};

export type ForecastScreenState = 'loading' | 'permissionDenied' | 'locationError' | 'ready';

/** Shared by the splash and the forecast, so that the splash hides exactly when the forecast has content. */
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
  // Neither a denial nor an error means that the permission was never requested. The same screen offers that.
  return errorMsg && !permissionDenied ? 'locationError' : 'permissionDenied';
}
