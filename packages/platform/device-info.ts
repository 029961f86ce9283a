import { getPhoneSetup } from './browser-phone';

declare module './browser-phone' {
  interface PhoneSetup {
    operatingSystem?: 'android' | 'ios';
  }
}

export type DeviceInfo = { osName: string | null; osVersion: string | null; modelName: string | null };

/** False on an emulator, and so in a browser. */
export const isPhysicalDevice = (): boolean => false;

export const getDeviceInfo = (): DeviceInfo => ({
  osName: navigator.platform,
  osVersion: null,
  modelName: navigator.userAgent,
});

/** The platform that the bundle was built for: "android", "ios" or "web". */
export const getOperatingSystem = (): string => getPhoneSetup().operatingSystem ?? 'web';
