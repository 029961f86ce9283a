import { tellPhone } from './browser-phone';

/** Call it before any map view mounts. */
export const setMapAccessToken = (_token: string): void => tellPhone('map-access', 'setMapAccessToken');
