import { logNativeCall } from './browser-phone';

// Fire and forget. A browser only logs them: Chromium warns about `navigator.vibrate` before the first tap.

export const triggerSelectionHaptics = (): void => logNativeCall('haptics', 'triggerSelectionHaptics');
export const triggerDragStartHaptics = (): void => logNativeCall('haptics', 'triggerDragStartHaptics');
export const triggerDragEndHaptics = (): void => logNativeCall('haptics', 'triggerDragEndHaptics');
export const triggerConfirmHaptics = (): void => logNativeCall('haptics', 'triggerConfirmHaptics');
