import { logNativeCall } from './browser-phone';

/** Call it before any map view mounts. */
export const setMapAccessToken = (_token: string): void => logNativeCall('map-access', 'setMapAccessToken');

/** Whether the map view can load the provider's own style URLs. The browser's map library cannot. */
export const supportsProviderStyles: boolean = false;
