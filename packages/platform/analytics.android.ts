import {
  getAnalytics,
  setAnalyticsCollectionEnabled,
  setConsent as sendConsent,
  setDefaultEventParameters as sendDefaultEventParameters,
  setUserId as sendUserId,
  setUserProperty as sendUserProperty,
} from '@react-native-firebase/analytics';
import { getApp } from '@react-native-firebase/app';
import type { ConsentTypes, EventParameters } from './analytics';

// Async, so that `getAnalytics()` throwing becomes a rejection like any other failure.

export const setCollectionEnabled = async (enabled: boolean): Promise<void> =>
  setAnalyticsCollectionEnabled(getAnalytics(), enabled);

type EventLogger = { logEvent(name: string, params?: EventParameters): Promise<void> };

/** Calls the instance method: the library's modular `logEvent` drops its promise, and with it any failure. */
export const logEvent = async (name: string, params?: EventParameters): Promise<void> =>
  (getAnalytics() as unknown as EventLogger).logEvent(name, params);

export const setConsent = async (types: ConsentTypes): Promise<void> => sendConsent(getAnalytics(), types);

export const setUserId = async (id: string | null): Promise<void> => sendUserId(getAnalytics(), id);

export const setUserProperty = async (name: string, value: string | null): Promise<void> =>
  sendUserProperty(getAnalytics(), name, value);

export const setDefaultEventParameters = async (params: EventParameters): Promise<void> =>
  sendDefaultEventParameters(getAnalytics(), params);

export const getAnalyticsAppId = (): string | null => getApp().options.appId ?? null;
