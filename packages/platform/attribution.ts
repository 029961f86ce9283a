/*
 * Wraps two optional native modules in functions that can be called on any platform. Each module
 * is looked up once, when this code loads, and a call that finds no module or method ends in an
 * error naming the module.
 */
import { findNativeModule } from './native-module';

export type AttributionModule = {
  getAppleSearchAdsToken: () => Promise<string>;
  hasLoggedAsaToken: () => Promise<boolean>;
  markAsaTokenLogged: () => Promise<void>;
};

export type TrackingStatusModule = { getTrackingAuthorizationStatus: () => Promise<string> };

// Both modules exist on iOS only. Everywhere else these calls reject.

function missing(name: string): never {
  throw new Error(`The native module "${name}" is not available`);
}

const attribution = findNativeModule('ZAAttribution');
const trackingStatus = findNativeModule('ZAATT');

/**
 * `??` tests the promise, not its result, so a promise that resolves to an empty value passes
 * through. Being async turns the throw into a rejection.
 */
export const getAppleSearchAdsToken = async (): Promise<string> =>
  attribution?.getAppleSearchAdsToken?.() ?? missing('ZAAttribution');

export const hasLoggedAsaToken = async (): Promise<boolean> =>
  attribution?.hasLoggedAsaToken?.() ?? missing('ZAAttribution');

export const markAsaTokenLogged = async (): Promise<void> =>
  attribution?.markAsaTokenLogged?.() ?? missing('ZAAttribution');

export const getTrackingAuthorizationStatus = async (): Promise<string> =>
  trackingStatus?.getTrackingAuthorizationStatus?.() ?? missing('ZAATT');
