/*
 * Checks and requests the notification permission through expo-notifications, turning both answers
 * into one status with the same function, and opens the application's page in the system settings.
 */
import Constants from 'expo-constants';
import {
  getPermissionsAsync,
  requestPermissionsAsync,
} from 'expo-notifications/build/NotificationPermissions';
import { Linking } from 'react-native';
import type { NotificationPermission } from './notification-permission';

type NativePermission = { granted: boolean; canAskAgain: boolean };

/**
 * `granted` wins whatever `canAskAgain` says. Not granted but askable gives "denied", and neither
 * gives "blocked"; "unavailable" is not produced here.
 */
const toPermission = ({ granted, canAskAgain }: NativePermission): NotificationPermission =>
  granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';

export const checkNotificationPermission = async (): Promise<NotificationPermission> =>
  toPermission(await getPermissionsAsync());

export const requestNotificationPermission = async (): Promise<NotificationPermission> =>
  toPermission(await requestPermissionsAsync());

export const openNotificationSettings = (): Promise<void> =>
  Linking.sendIntent('android.settings.APP_NOTIFICATION_SETTINGS', [
    { key: 'android.provider.extra.APP_PACKAGE', value: Constants.expoConfig?.android?.package ?? '' },
  ]);
