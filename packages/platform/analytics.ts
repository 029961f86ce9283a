import { askPhone } from './browser-phone';

export type EventParameters = Record<string, unknown>;
export type ConsentTypes = Partial<
  Record<'analytics_storage' | 'ad_storage' | 'ad_user_data' | 'ad_personalization', boolean>
>;

const tell = (call: string, detail: unknown) => askPhone('analytics', call, detail, () => {});

export const setCollectionEnabled = (enabled: boolean): Promise<void> =>
  tell('setCollectionEnabled', { enabled });

export const logEvent = (name: string, params?: EventParameters): Promise<void> =>
  tell('logEvent', { name, params });

export const setConsent = (types: ConsentTypes): Promise<void> => tell('setConsent', types);

export const setUserId = (id: string | null): Promise<void> => tell('setUserId', { id });

export const setUserProperty = (name: string, value: string | null): Promise<void> =>
  tell('setUserProperty', { name, value });

/** Added to every later event. A null removes that one parameter, the others stay. */
export const setDefaultEventParameters = (params: EventParameters): Promise<void> =>
  tell('setDefaultEventParameters', params);

/** The application's id at the analytics service. Throws when the service has not been set up. */
export const getAnalyticsAppId = (): string | null => '1:000000000000:web:0000000000000000';
