import { askPhone, tellPhone } from './browser-phone';

/** Keeps the native splash visible until it is hidden. If that fails, the splash hides by itself. */
export const holdLaunchSplash = (): void => tellPhone('splash', 'holdLaunchSplash');

export const hideSplash = (): Promise<void> => askPhone('splash', 'hideSplash', undefined, () => {});
