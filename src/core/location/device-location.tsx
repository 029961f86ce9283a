import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { createStore, type Store, useStore } from '@/core/store';
import { getAppState, onAppStateChange } from '@platform/app-state';
import {
  getBackgroundPermission,
  getForegroundPermission,
  getLastKnownPosition,
  type LocationPermission,
  type PermissionStatus,
  type Position,
  requestForegroundPermission,
} from '@platform/location';
import { openAppSettings } from '@platform/system';
import { isSameLocation, normalizeCoordinates } from './coordinates';
import { findFreshPosition, findRecentPosition } from './find-position';
import {
  describeLocation,
  getAccuracyWord,
  hasGoodCurrentLocationAccess,
  type LocationFacts,
  toPermissionState,
} from './location-state';
import { reportLocationFailure } from './report-failure';

export type LocationPermissionRequestResult = {
  status: PermissionStatus;
  granted: boolean;
  canAskAgain: boolean;
  /** The system no longer asks, so the user was sent to its settings instead. */
  openedSettings: boolean;
};

export type DeviceLocation = ReturnType<typeof describeLocation> & {
  /** Asks for access on the user's wish and finds the position. Fails when the permission cannot be read. */
  requestPermission: () => Promise<LocationPermissionRequestResult>;
  openLocationSettings: () => void;
};

const ACCESS_DENIED = 'Permission to access location was denied';
const POSITION_FAILED = 'Error fetching location';

/** Under an approximate grant a position says no more than the town. */
const APPROXIMATE_PLACES = 1;

type FixOptions = { mayAskToSwitchOn: boolean; onRecentFix?: () => void };

function createDeviceLocation() {
  let facts: LocationFacts = { location: null, errorMsg: null, isLoading: true, permission: null };
  const change = (part: Partial<LocationFacts>) => {
    facts = { ...facts, ...part };
    store.set(describeLocation(facts));
  };
  const hasAccess = () => hasGoodCurrentLocationAccess(store.get().currentLocationAccess);

  function applyFix(position: Position, source: 'last-known' | 'fresh' | 'stale', replacesSamePlace = false) {
    const { latitude, longitude } = position.coords;
    const isApproximate = store.get().locationAccuracy === 'approximate';
    const coords = {
      ...position.coords,
      ...normalizeCoordinates(latitude, longitude, isApproximate ? APPROXIMATE_PLACES : undefined),
    };
    const held = facts.location;
    const isKnown = held !== null && !replacesSamePlace && isSameLocation(held.coords, coords);
    markLaunchCheckpoint('location_fix_resolved', { source });
    change({ errorMsg: null, location: isKnown ? held : { ...position, coords } });
  }

  /** A recent position first, then a fresh one, and for want of both whatever the device remembers. */
  async function findPosition({ mayAskToSwitchOn, onRecentFix }: FixOptions) {
    const recent = await findRecentPosition(store.get().locationAccuracy === 'approximate');
    if (recent && hasAccess()) {
      applyFix(recent, 'last-known');
      onRecentFix?.();
    }
    const fresh = await findFreshPosition(mayAskToSwitchOn);
    const position = fresh ?? (recent ? null : await getLastKnownPosition());

    // Access may have been withdrawn while the device was looking.
    if (!hasAccess()) return;
    if (position) applyFix(position, fresh ? 'fresh' : 'stale', recent !== null);
    else if (!recent) change({ errorMsg: POSITION_FAILED });
  }

  async function followPermission(answer: LocationPermission, options: FixOptions) {
    const { status, canAskAgain } = answer;
    markLaunchCheckpoint('location_permission_resolved', {
      status,
      can_ask_again: canAskAgain,
      accuracy: getAccuracyWord(answer),
    });
    if (status !== 'granted') {
      const errorMsg = status === 'denied' ? ACCESS_DENIED : null;
      change({ permission: toPermissionState(answer, false), errorMsg, location: null, isLoading: false });
      return;
    }

    change({ errorMsg: null });
    const background = await getBackgroundPermission().catch(() => null);
    change({ permission: toPermissionState(answer, background?.status === 'granted') });
    try {
      await findPosition(options);
    } catch (error) {
      if (hasAccess()) change({ errorMsg: POSITION_FAILED });
      reportLocationFailure(error, 'get_current_position');
    }
  }

  async function refresh(onRecentFix?: () => void) {
    try {
      await followPermission(await getForegroundPermission(), { mayAskToSwitchOn: false, onRecentFix });
    } catch (error) {
      const permission = { foreground: 'undetermined', canAskAgain: true, accuracy: 'unknown' } as const;
      change({ permission, errorMsg: POSITION_FAILED });
      reportLocationFailure(error, 'permission_check');
    }
  }

  const endLoading = () => change({ isLoading: false });

  async function start() {
    await refresh(endLoading);
    endLoading();
  }

  const openLocationSettings = () => void openAppSettings().catch(() => {});

  async function requestPermission(): Promise<LocationPermissionRequestResult> {
    const known = await getForegroundPermission();
    if (known.status !== 'granted' && !known.canAskAgain) {
      openLocationSettings();
      const permission = { foreground: 'denied', canAskAgain: false, accuracy: 'unknown' } as const;
      change({ permission, isLoading: false });
      return { status: known.status, granted: false, canAskAgain: false, openedSettings: true };
    }

    change({ isLoading: true });
    markLaunchCheckpoint('location_permission_requested');
    try {
      const answer = known.status === 'granted' ? known : await requestForegroundPermission();
      await followPermission(answer, { mayAskToSwitchOn: true, onRecentFix: endLoading });
      const { status, canAskAgain } = answer;
      return { status, granted: status === 'granted', canAskAgain, openedSettings: false };
    } catch (error) {
      change({ errorMsg: POSITION_FAILED });
      reportLocationFailure(error, 'permission_request');
      return { status: 'denied', granted: false, canAskAgain: known.canAskAgain, openedSettings: false };
    } finally {
      endLoading();
    }
  }

  const store: Store<DeviceLocation> = createStore<DeviceLocation>({
    ...describeLocation(facts),
    requestPermission,
    openLocationSettings,
  });
  return { store, start, refresh };
}

export const LocationContext = createContext<Store<DeviceLocation> | null>(null);

export function LocationProvider({ children }: PropsWithChildren) {
  const [{ store, start, refresh }] = useState(createDeviceLocation);

  useEffect(() => {
    void start();
    let lastState = getAppState();
    return onAppStateChange((state) => {
      // Only somebody who has been away can have changed the permission, or have travelled.
      if (lastState === 'background' && state === 'active') void refresh();
      lastState = state;
    });
  }, [start, refresh]);

  return <LocationContext value={store}>{children}</LocationContext>;
}

export function useLocation(): DeviceLocation {
  const store = use(LocationContext);
  if (!store) throw new Error('useLocation must be used within a LocationProvider');
  return useStore(store);
}
