import { addScreenshotListener } from 'expo-screen-capture';
import { androidApiLevel } from './window';

/** Android 14. Before it, the library detects screenshots by watching the user's photos, which we never ask for. */
const SCREENSHOT_CALLBACK_API_LEVEL = 34;

export function onScreenshot(listener: () => void): () => void {
  if ((androidApiLevel() ?? 0) < SCREENSHOT_CALLBACK_API_LEVEL) return () => {};
  const subscription = addScreenshotListener(listener);
  return () => subscription.remove();
}
