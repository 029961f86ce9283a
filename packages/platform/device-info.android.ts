import { isDevice, modelName, osName, osVersion } from 'expo-device';
import { Platform } from 'react-native';
import type { DeviceInfo } from './device-info';

export const isPhysicalDevice = (): boolean => isDevice;

export const getDeviceInfo = (): DeviceInfo => ({ osName, osVersion, modelName });

export const getOperatingSystem = (): string => Platform.OS;
