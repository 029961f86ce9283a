import { readPhoneState, writePhoneState } from './browser-memory';
import { simulateNativeCall, getPhoneSetup, logNativeCall } from './browser-phone';

export type PermissionStatus = 'granted' | 'denied' | 'undetermined';

export type LocationPermission = {
  status: PermissionStatus;
  /** Whether the system will still show its prompt. */
  canAskAgain: boolean;
  ios?: { accuracy: 'full' | 'reduced' };
  android?: { accuracy: 'fine' | 'coarse' | 'none' };
};

export type Position = {
  coords: {
    latitude: number;
    longitude: number;
    /** Radius in metres. */
    accuracy: number | null;
    altitude: number | null;
    altitudeAccuracy: number | null;
    heading: number | null;
    speed: number | null;
  };
  /** Epoch milliseconds. */
  timestamp: number;
};

/** Milliseconds and metres. */
export type LastKnownOptions = { maxAge?: number; requiredAccuracy?: number };

declare module './browser-phone' {
  interface PhoneSetup {
    /** What the browser's Geolocation API cannot report. Permission and position are the browser's own. */
    location?: {
      accuracy?: 'fine' | 'coarse';
      areServicesEnabled?: boolean;
      /** Overrides the outcome of any request, as a change in the system settings would. */
      isBackgroundGranted?: boolean;
      /** How the user responds to the request for background access. Granted by default. */
      backgroundRequest?: 'granted' | 'denied';
    };
  }
}

const statuses = { granted: 'granted', denied: 'denied', prompt: 'undetermined' } as const;

const readPosition = (options?: PositionOptions) =>
  new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, ({ message }) => reject(new Error(message)), options),
  );

function toPosition({ coords, timestamp }: GeolocationPosition): Position {
  const { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed } = coords;
  return {
    coords: { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed },
    timestamp,
  };
}

export async function getForegroundPermission(): Promise<LocationPermission> {
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  const accuracy = state === 'granted' ? (getPhoneSetup().location?.accuracy ?? 'fine') : 'none';
  return { status: statuses[state], canAskAgain: state !== 'denied', android: { accuracy } };
}

/** Shows the system's prompt, if it can still be shown. */
export async function requestForegroundPermission(): Promise<LocationPermission> {
  logNativeCall('location', 'requestForegroundPermission');
  // A browser prompts on the first position read. Whether the read succeeds does not matter here.
  await readPosition().catch(() => {});
  return getForegroundPermission();
}

/** A browser has no such permission: this one can be requested once, and the outcome survives a reload. */
export async function getBackgroundPermission(): Promise<LocationPermission> {
  const outcome = readPhoneState<PermissionStatus>('background-location', 'undetermined');
  const { isBackgroundGranted = outcome === 'granted' } = getPhoneSetup().location ?? {};
  if (isBackgroundGranted) return { status: 'granted', canAskAgain: true };
  return outcome === 'undetermined'
    ? { status: 'undetermined', canAskAgain: true }
    : { status: 'denied', canAskAgain: false };
}

export const requestBackgroundPermission = (): Promise<LocationPermission> =>
  simulateNativeCall('location', 'requestBackgroundPermission', undefined, async () => {
    if ((await getBackgroundPermission()).status === 'undetermined')
      writePhoneState('background-location', getPhoneSetup().location?.backgroundRequest ?? 'granted');
    return getBackgroundPermission();
  });

export const areServicesEnabled = async (): Promise<boolean> =>
  getPhoneSetup().location?.areServicesEnabled ?? true;

/** The last position that the device has seen, or null when it has none that meets the options. */
export async function getLastKnownPosition(options: LastKnownOptions = {}): Promise<Position | null> {
  if ((await getForegroundPermission()).status !== 'granted') return null;
  const { maxAge = Infinity, requiredAccuracy = Infinity } = options;
  // With no time for a new fix, the browser returns its cached position.
  const known = await readPosition({ maximumAge: maxAge, timeout: 0 }).catch(() => null);
  return known && known.coords.accuracy <= requiredAccuracy ? toPosition(known) : null;
}

/** A fresh position at balanced accuracy. On a phone the system may first offer to switch location on. */
export const getCurrentPosition = async (_options: { mayAskToSwitchOn: boolean }): Promise<Position> =>
  toPosition(await readPosition());
