import type { LocationPermission, Position } from '@platform/location';

/** "unknown" until the permission has been read. */
export type CurrentLocationAccess = 'unknown' | 'undetermined' | 'denied' | 'whenInUse' | 'always';
type LocationAccuracy = 'unknown' | 'precise' | 'approximate';

type LocationPermissionState = {
  foreground: Exclude<CurrentLocationAccess, 'unknown'>;
  /** Whether the system will still show its prompt. */
  canAskAgain: boolean;
  accuracy: LocationAccuracy;
};

/** What the holder knows. Everything else that it tells follows from this. */
export type LocationFacts = {
  location: Position | null;
  errorMsg: string | null;
  isLoading: boolean;
  /** Null until the permission has been read. */
  permission: LocationPermissionState | null;
};

export const hasGoodCurrentLocationAccess = (access: CurrentLocationAccess): boolean =>
  access === 'whenInUse' || access === 'always';

/** The platform's own word for the accuracy that was granted. */
export const getAccuracyWord = ({ ios, android }: LocationPermission) =>
  ios?.accuracy ?? android?.accuracy ?? 'unknown';

const accuracyOfWord: Partial<Record<string, LocationAccuracy>> = {
  full: 'precise',
  fine: 'precise',
  reduced: 'approximate',
  coarse: 'approximate',
};

export function toPermissionState(
  answer: LocationPermission,
  isBackgroundGranted: boolean,
): LocationPermissionState {
  const { status, canAskAgain } = answer;
  if (status !== 'granted') return { foreground: status, canAskAgain, accuracy: 'unknown' };
  return {
    foreground: isBackgroundGranted ? 'always' : 'whenInUse',
    canAskAgain,
    accuracy: accuracyOfWord[getAccuracyWord(answer)] ?? 'unknown',
  };
}

export function describeLocation({ location, errorMsg, isLoading, permission }: LocationFacts) {
  const currentLocationAccess: CurrentLocationAccess = permission?.foreground ?? 'unknown';
  const locationAccuracy: LocationAccuracy = permission?.accuracy ?? 'unknown';
  const isExpected = hasGoodCurrentLocationAccess(currentLocationAccess) && isLoading && errorMsg === null;
  return {
    location,
    errorMsg,
    isLoading,
    permissionDenied: currentLocationAccess === 'denied',
    canAskAgain: permission?.canAskAgain ?? true,
    /** There is a position, or one may still come. */
    hasCurrentLocation: location !== null || permission === null || isExpected,
    currentLocationAccess,
    locationAccuracy,
  };
}
