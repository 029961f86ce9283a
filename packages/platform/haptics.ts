import { tellPhone } from './browser-phone';

// Each returns at once and never fails. A browser stays still: it complains about vibrating before a first tap.

export const triggerSelectionHaptics = (): void => tellPhone('haptics', 'triggerSelectionHaptics');
export const triggerDragStartHaptics = (): void => tellPhone('haptics', 'triggerDragStartHaptics');
export const triggerDragEndHaptics = (): void => tellPhone('haptics', 'triggerDragEndHaptics');
export const triggerConfirmHaptics = (): void => tellPhone('haptics', 'triggerConfirmHaptics');
