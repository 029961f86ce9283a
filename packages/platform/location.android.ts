/*
 * Forwards permission, service and position calls to expo-location and passes the results through
 * unchanged, under the types shared with the browser. The `get` permission functions only report
 * the status; the `request` ones may prompt.
 */
import {
  getBackgroundPermissionsAsync,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
  hasServicesEnabledAsync,
  LocationAccuracy,
  requestBackgroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import type { LastKnownOptions, LocationPermission, Position } from './location';

export const getForegroundPermission = (): Promise<LocationPermission> => getForegroundPermissionsAsync();

export const requestForegroundPermission = (): Promise<LocationPermission> =>
  requestForegroundPermissionsAsync();

export const getBackgroundPermission = (): Promise<LocationPermission> => getBackgroundPermissionsAsync();

/**
 * Android expects foreground access to be granted before this is requested.
 */
export const requestBackgroundPermission = (): Promise<LocationPermission> =>
  requestBackgroundPermissionsAsync();

export const areServicesEnabled = (): Promise<boolean> => hasServicesEnabledAsync();

export const getLastKnownPosition = (options?: LastKnownOptions): Promise<Position | null> =>
  getLastKnownPositionAsync(options);

/**
 * The library may show its settings dialog by default, so the caller's choice is always passed
 * explicitly: with false, a read does not interrupt the user.
 */
export const getCurrentPosition = ({ mayAskToSwitchOn }: { mayAskToSwitchOn: boolean }): Promise<Position> =>
  getCurrentPositionAsync({
    accuracy: LocationAccuracy.Balanced,
    mayShowUserSettingsDialog: mayAskToSwitchOn,
  });
