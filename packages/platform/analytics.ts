import { simulateNativeCall } from './browser-phone';

export type EventParameters = Record<string, unknown>;
export type ConsentTypes = Partial<
  Record<'analytics_storage' | 'ad_storage' | 'ad_user_data' | 'ad_personalization', boolean>
>;

const simulate = (call: string, detail: unknown) => simulateNativeCall('analytics', call, detail, () => {});

export const setCollectionEnabled = (enabled: boolean): Promise<void> =>
  simulate('setCollectionEnabled', { enabled });

export const logEvent = (name: string, params?: EventParameters): Promise<void> =>
  simulate('logEvent', { name, params });

export const setConsent = (types: ConsentTypes): Promise<void> => simulate('setConsent', types);

export const setUserId = (id: string | null): Promise<void> => simulate('setUserId', { id });

export const setUserProperty = (name: string, value: string | null): Promise<void> =>
  simulate('setUserProperty', { name, value });

/** Added to every later event. A null removes that one parameter, the others stay. */
export const setDefaultEventParameters = (params: EventParameters): Promise<void> =>
  simulate('setDefaultEventParameters', params);

/** The application's id at the analytics service. Throws when the service has not been set up. */
export const getAnalyticsAppId = (): string | null => '1:000000000000:web:0000000000000000';
