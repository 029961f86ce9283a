import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';

/**
 * The library rejects an effect that the Android version lacks. The preferred ones came with Android 11 and 14; every
 * fallback exists on Android 8. Any other failure is ignored.
 */
function play(preferred: AndroidHaptics, fallback: AndroidHaptics): void {
  performAndroidHapticsAsync(preferred)
    .catch(() => performAndroidHapticsAsync(fallback))
    .catch(() => {});
}

export const triggerSelectionHaptics = (): void =>
  play(AndroidHaptics.Segment_Frequent_Tick, AndroidHaptics.Clock_Tick);
export const triggerDragStartHaptics = (): void => play(AndroidHaptics.Drag_Start, AndroidHaptics.Long_Press);
export const triggerDragEndHaptics = (): void =>
  play(AndroidHaptics.Gesture_End, AndroidHaptics.Context_Click);
export const triggerConfirmHaptics = (): void => play(AndroidHaptics.Confirm, AndroidHaptics.Virtual_Key);
