import type { LocationPermission, Position } from '@packages/platform/location';

/** "unknown" until the permission has been read. */
export type CurrentLocationAccess = 'unknown' | 'undetermined' | 'denied' | 'whenInUse' | 'always';
type LocationAccuracy = 'unknown' | 'precise' | 'approximate';

type LocationPermissionState = {
  foreground: Exclude<CurrentLocationAccess, 'unknown'>;
  /** Whether the system will still show its prompt. */
  canAskAgain: boolean;
  accuracy: LocationAccuracy;
};

/** The provider's own state. `describeLocation` derives the public fields from it. */
export type LocationState = {
  location: Position | null;
  errorMsg: string | null;
  isLoading: boolean;
  /** From the launch, and from each return to the foreground, until a fresh fix has come or failed. */
  isUpdating: boolean;
  /** Null until the permission has been read. */
  permission: LocationPermissionState | null;
};

export const hasGoodCurrentLocationAccess = (access: CurrentLocationAccess): boolean =>
  access === 'whenInUse' || access === 'always';

/** The granted accuracy as the platform names it, such as "fine" or "coarse". */
export const getPlatformAccuracy = ({ ios, android }: LocationPermission) =>
  ios?.accuracy ?? android?.accuracy ?? 'unknown';

const accuracyByPlatformName: Partial<Record<string, LocationAccuracy>> = {
  full: 'precise',
  fine: 'precise',
  reduced: 'approximate',
  coarse: 'approximate',
};

export function toPermissionState(
  response: LocationPermission,
  isBackgroundGranted: boolean,
): LocationPermissionState {
  const { status, canAskAgain } = response;
  if (status !== 'granted') return { foreground: status, canAskAgain, accuracy: 'unknown' };
  return {
    foreground: isBackgroundGranted ? 'always' : 'whenInUse',
    canAskAgain,
    accuracy: accuracyByPlatformName[getPlatformAccuracy(response)] ?? 'unknown',
  };
}

export function describeLocation({ location, errorMsg, isLoading, isUpdating, permission }: LocationState) {
  const currentLocationAccess: CurrentLocationAccess = permission?.foreground ?? 'unknown';
  const locationAccuracy: LocationAccuracy = permission?.accuracy ?? 'unknown';
  const isExpected = hasGoodCurrentLocationAccess(currentLocationAccess) && isLoading && errorMsg === null;
  return {
    location,
    errorMsg,
    isLoading,
    isUpdating,
    permissionDenied: currentLocationAccess === 'denied',
    canAskAgain: permission?.canAskAgain ?? true,
    /** There is a position, or one may still come. */
    hasCurrentLocation: location !== null || permission === null || isExpected,
    currentLocationAccess,
    locationAccuracy,
  };
}
