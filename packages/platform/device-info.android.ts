import { isDevice, modelName, osName, osVersion } from 'expo-device';
import type { DeviceInfo } from './device-info';

export const isPhysicalDevice = (): boolean => isDevice;

export const getDeviceInfo = (): DeviceInfo => ({ osName, osVersion, modelName });
