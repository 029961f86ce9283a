import { simulateNativeCall, logNativeCall } from './browser-phone';

/** Keeps the native splash visible until it is hidden. If that fails, the splash hides by itself. */
export const holdLaunchSplash = (): void => logNativeCall('splash', 'holdLaunchSplash');

export const hideSplash = (): Promise<void> =>
  simulateNativeCall('splash', 'hideSplash', undefined, () => {});
