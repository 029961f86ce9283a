/*
 * Gathers the native operations, the ad view and the ad constants in one shared object; the native
 * module is looked up once, at import.
 */
import { getAdvertisingModule } from '@packages/platform/advertising';
import { AdUnitsAndroid, AdUnitsIos } from './ad-units';
import { createOperations } from './operations';
import { PXAdView } from './px-ad-view';

const GAM_FLUID_AD_SIZE = [0, 0] as const;

/** The script side of the ad SDK. */
export const pxsdk = {
  ...createOperations(getAdvertisingModule()),
  PXAdView,
  GAM_FLUID_AD_SIZE,
  AdUnitsAndroid,
  AdUnitsIos,
};
