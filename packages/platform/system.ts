import { simulateNativeCall } from './browser-phone';

/** Opens this application's page of the system settings. */
export const openAppSettings = (): Promise<void> =>
  simulateNativeCall('system', 'openAppSettings', undefined, () => {});

/** Opens a URL in the application that handles it. Rejects when there is none. */
export const openUrl = (url: string): Promise<void> =>
  simulateNativeCall('system', 'openUrl', { url }, () => {
    if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
    else window.location.assign(url);
  });
