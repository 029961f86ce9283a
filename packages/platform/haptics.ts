import { tellPhone } from './browser-phone';

// Fire and forget. A browser only logs them: Chromium warns about `navigator.vibrate` before the first tap.

export const triggerSelectionHaptics = (): void => tellPhone('haptics', 'triggerSelectionHaptics');
export const triggerDragStartHaptics = (): void => tellPhone('haptics', 'triggerDragStartHaptics');
export const triggerDragEndHaptics = (): void => tellPhone('haptics', 'triggerDragEndHaptics');
export const triggerConfirmHaptics = (): void => tellPhone('haptics', 'triggerConfirmHaptics');
