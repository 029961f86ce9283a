import { askPhone, tellPhone } from './browser-phone';

/** Keeps the system's launch splash on screen until it is hidden. When that fails it goes by itself. */
export const holdLaunchSplash = (): void => tellPhone('splash', 'holdLaunchSplash');

export const hideSplash = (): Promise<void> => askPhone('splash', 'hideSplash', undefined, () => {});
