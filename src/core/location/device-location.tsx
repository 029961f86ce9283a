/*
 * Keeps the phone's location permission and position in one store and shares it through context.
 * Mounting, a return from the background and a request by the user each read the permission first
 * and then, if it is granted, look for a fix. Writes go through `change`, which updates the
 * private `state` and publishes the view that `describeLocation` derives from it. Later steps read
 * access and accuracy back from that view, so the permission must be published before the search
 * for a position begins.
 */
import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { createStore, type Store, useStore } from '@/core/store';
import { getAppState, onAppStateChange } from '@packages/platform/app-state';
import { joinPending } from '@packages/platform/join-pending';
import {
  getBackgroundPermission,
  getForegroundPermission,
  getLastKnownPosition,
  type LocationPermission,
  type PermissionStatus,
  type Position,
  requestForegroundPermission,
} from '@packages/platform/location';
import { openAppSettings } from '@packages/platform/system';
import { isSameLocation, normalizeCoordinates } from './coordinates';
import { resolveCurrentPosition, readRecentCachedPosition } from './find-position';
import {
  describeLocation,
  getPlatformAccuracy,
  hasGoodCurrentLocationAccess,
  type LocationState,
  toPermissionState,
} from './location-state';
import { reportLocationFailure } from './report-failure';

export type LocationPermissionRequestResult = {
  status: PermissionStatus;
  granted: boolean;
  canAskAgain: boolean;
  /** The system prompt is no longer available, so the app settings were opened instead. */
  openedSettings: boolean;
};

export type DeviceLocation = ReturnType<typeof describeLocation> & {
  /** Prompts for access, then gets a fix. Rejects when the permission cannot be read. */
  requestPermission: () => Promise<LocationPermissionRequestResult>;
  openLocationSettings: () => void;
};

const ACCESS_DENIED = 'Permission to access location was denied';
const POSITION_FAILED = 'Error fetching location';

/** One decimal is about 11 km. */
const APPROXIMATE_DECIMALS = 1;

/**
 * `mayAskToSwitchOn` is true only when the user asked for a position. `onRecentFix` runs once a
 * cached fix is shown, while the fresh one is still pending.
 */
type FixOptions = { mayAskToSwitchOn: boolean; onRecentFix?: () => void };

function createDeviceLocation() {
  // A null `permission` means it has not been read yet, which differs from "undetermined".
  let state: LocationState = {
    location: null,
    errorMsg: null,
    isLoading: true,
    isUpdating: true,
    permission: null,
  };
  // Uses `store`, which is declared further down, so it must not be called before the factory has
  // created it.
  const change = (part: Partial<LocationState>) => {
    state = { ...state, ...part };
    store.set(describeLocation(state));
  };
  // Reads the store anew on each call, so after an await it reflects a permission that changed
  // meanwhile.
  const hasAccess = () => hasGoodCurrentLocationAccess(store.get().currentLocationAccess);

  function applyFix(position: Position, source: 'last-known' | 'fresh' | 'stale', replacesSamePlace = false) {
    const { latitude, longitude } = position.coords;
    const isApproximate = store.get().locationAccuracy === 'approximate';
    // The rounded values come last and replace the exact ones, while accuracy and the other fields
    // stay. For 51.507351 this gives 51.5 when approximate, else 51.5074.
    const coords = {
      ...position.coords,
      ...normalizeCoordinates(latitude, longitude, isApproximate ? APPROXIMATE_DECIMALS : undefined),
    };
    const previous = state.location;
    // At the same place the old object is kept, so consumers comparing by identity see no change.
    // `replacesSamePlace` turns this off when a fresh fix follows a cached one.
    const isKnown = previous !== null && !replacesSamePlace && isSameLocation(previous.coords, coords);
    markLaunchCheckpoint('location_fix_resolved', { source });
    change({ errorMsg: null, location: isKnown ? previous : { ...position, coords } });
  }

  /** A recent cached fix first, then a fresh one. With neither, a cached fix of any age. */
  async function findPosition({ mayAskToSwitchOn, onRecentFix }: FixOptions) {
    const recent = await readRecentCachedPosition(store.get().locationAccuracy === 'approximate');
    if (recent && hasAccess()) {
      applyFix(recent, 'last-known');
      onRecentFix?.();
    }
    const fresh = await resolveCurrentPosition(mayAskToSwitchOn);
    // The search for a cached fix of any age is made only when no recent one was found.
    const position = fresh ?? (recent ? null : await getLastKnownPosition());

    // Access may have been revoked while the request was pending.
    if (!hasAccess()) return;
    // If a recent fix is already shown, a failed fresh request leaves it in place without an
    // error.
    if (position) applyFix(position, fresh ? 'fresh' : 'stale', recent !== null);
    else if (!recent) change({ errorMsg: POSITION_FAILED });
  }

  async function fetchLocation(response: LocationPermission, options: FixOptions) {
    const { status, canAskAgain } = response;
    markLaunchCheckpoint('location_permission_resolved', {
      status,
      can_ask_again: canAskAgain,
      accuracy: getPlatformAccuracy(response),
    });
    if (status !== 'granted') {
      // "undetermined" is not a failure, so it carries no message.
      const errorMsg = status === 'denied' ? ACCESS_DENIED : null;
      change({ permission: toPermissionState(response, false), errorMsg, location: null, isLoading: false });
      return;
    }

    change({ errorMsg: null });
    // A failed background read counts as not granted; it must not block the foreground position.
    const background = await getBackgroundPermission().catch(() => null);
    // Published before the search, which takes its accuracy and its access checks from the store.
    change({ permission: toPermissionState(response, background?.status === 'granted') });
    try {
      await findPosition(options);
    } catch (error) {
      // If access was lost meanwhile, the message set for that stays.
      if (hasAccess()) change({ errorMsg: POSITION_FAILED });
      reportLocationFailure(error, 'get_current_position');
    }
  }

  // Catches its own failures, so `start` gets to end the loading. It does not turn `isLoading` on,
  // so a refresh runs behind the position already shown.
  async function readPermissionAndMaybeFetchLocation(onRecentFix?: () => void) {
    change({ isUpdating: true });
    try {
      await fetchLocation(await getForegroundPermission(), { mayAskToSwitchOn: false, onRecentFix });
    } catch (error) {
      // After a failed read `canAskAgain` stays true, so the user can still request access.
      const permission = { foreground: 'undetermined', canAskAgain: true, accuracy: 'unknown' } as const;
      change({ permission, errorMsg: POSITION_FAILED });
      reportLocationFailure(error, 'permission_check');
    }
    change({ isUpdating: false });
  }

  const endLoading = () => change({ isLoading: false });

  async function start() {
    await readPermissionAndMaybeFetchLocation(endLoading);
    // Covers the runs in which no recent fix ended the loading earlier: denied access, a failure
    // or only a fresh fix.
    endLoading();
  }

  const openLocationSettings = () => void openAppSettings().catch(() => {});

  async function requestPermission(): Promise<LocationPermissionRequestResult> {
    // Outside the `try`, so a failed read rejects before any state has changed.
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
      // With access already granted there is no prompt, and the request just looks for a new
      // position.
      const response = known.status === 'granted' ? known : await requestForegroundPermission();
      await fetchLocation(response, { mayAskToSwitchOn: true, onRecentFix: endLoading });
      const { status, canAskAgain } = response;
      return { status, granted: status === 'granted', canAskAgain, openedSettings: false };
    } catch (error) {
      change({ errorMsg: POSITION_FAILED });
      reportLocationFailure(error, 'permission_request');
      return { status: 'denied', granted: false, canAskAgain: known.canAskAgain, openedSettings: false };
    } finally {
      // Runs after success and failure alike; a recent fix may have ended the loading before.
      endLoading();
    }
  }

  const store: Store<DeviceLocation> = createStore<DeviceLocation>({
    ...describeLocation(state),
    // Android shows queued prompts one after the other, and stops prompting for good after two refusals.
    requestPermission: joinPending(requestPermission),
    openLocationSettings,
  });
  return { store, start, refresh: readPermissionAndMaybeFetchLocation };
}

export const LocationContext = createContext<Store<DeviceLocation> | null>(null);

export function LocationProvider({ children }: PropsWithChildren) {
  // The factory runs as the state initializer, so the store and its functions stay the same across
  // renders and the effect does not restart.
  const [{ store, start, refresh }] = useState(createDeviceLocation);

  useEffect(() => {
    void start();
    // The listener receives only the new state, so the one before it is kept here.
    let previous = getAppState();
    return onAppStateChange((next) => {
      // Not from "inactive": the permission and the position change only while the user is really away.
      if (previous === 'background' && next === 'active') void refresh();
      previous = next;
    });
  }, [start, refresh]);

  return <LocationContext value={store}>{children}</LocationContext>;
}

export function useLocation(): DeviceLocation {
  const store = use(LocationContext);
  if (!store) throw new Error('useLocation must be used within a LocationProvider');
  return useStore(store);
}
