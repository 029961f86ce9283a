import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';

/** A phone that cannot vibrate stays still. */
const play = (effect: AndroidHaptics): void => void performAndroidHapticsAsync(effect).catch(() => {});

export const triggerSelectionHaptics = (): void => play(AndroidHaptics.Segment_Frequent_Tick);
export const triggerDragStartHaptics = (): void => play(AndroidHaptics.Drag_Start);
export const triggerDragEndHaptics = (): void => play(AndroidHaptics.Gesture_End);
export const triggerConfirmHaptics = (): void => play(AndroidHaptics.Confirm);
