import {
  getAnalytics,
  logEvent as sendEvent,
  setAnalyticsCollectionEnabled,
  setConsent as sendConsent,
  setDefaultEventParameters as sendDefaultEventParameters,
  setUserId as sendUserId,
  setUserProperty as sendUserProperty,
} from '@react-native-firebase/analytics';
import type { ConsentTypes, EventParameters } from './analytics';

// Asynchronous, so that a failure to find the service is a rejected promise like any other.

export const setCollectionEnabled = async (enabled: boolean): Promise<void> =>
  setAnalyticsCollectionEnabled(getAnalytics(), enabled);

export const logEvent = async (name: string, params?: EventParameters): Promise<void> =>
  sendEvent(getAnalytics(), name, params);

export const setConsent = async (types: ConsentTypes): Promise<void> => sendConsent(getAnalytics(), types);

export const setUserId = async (id: string | null): Promise<void> => sendUserId(getAnalytics(), id);

export const setUserProperty = async (name: string, value: string | null): Promise<void> =>
  sendUserProperty(getAnalytics(), name, value);

export const setDefaultEventParameters = async (params: EventParameters): Promise<void> =>
  sendDefaultEventParameters(getAnalytics(), params);
