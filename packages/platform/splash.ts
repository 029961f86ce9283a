import { askPhone, tellPhone } from './browser-phone';

/** Keeps the system's launch splash on screen until it is hidden. When that fails it goes by itself. */
export const holdSplash = (): void => tellPhone('splash', 'holdSplash');

export const hideSplash = (): Promise<void> => askPhone('splash', 'hideSplash', undefined, () => {});
