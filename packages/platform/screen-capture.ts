import { onPhoneAction } from './browser-phone';

export const onScreenshot = (listener: () => void): (() => void) => onPhoneAction('takeScreenshot', listener);
