export { isSameLocation, normalizeCoordinates } from './coordinates';
export type { Coordinates } from './coordinates';
export { LocationContext, LocationProvider, useLocation } from './device-location';
export type { DeviceLocation, LocationPermissionRequestResult } from './device-location';
export { showLocationPermissionDialog } from './location-permission-dialog';
export { hasGoodCurrentLocationAccess } from './location-state';
export type { CurrentLocationAccess } from './location-state';
export { reportLocationFailure } from './report-failure';
export { useAllowLocation } from './use-allow-location';
