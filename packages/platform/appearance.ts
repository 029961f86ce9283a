import { logNativeCall } from './browser-phone';

export type ColorScheme = 'light' | 'dark';

function setColorScheme(scheme: ColorScheme | 'light dark') {
  logNativeCall('appearance', 'setColorScheme', { scheme });
  document.documentElement.style.colorScheme = scheme;
}

/** For what the system draws itself, such as its dialogs. */
export const overrideColorScheme = (scheme: ColorScheme): void => setColorScheme(scheme);

/**
 * Ends the override. Calls the listener at once, and for every change of the device's scheme; with null when the device
 * reports none.
 */
export function followColorScheme(listener: (scheme: ColorScheme | null) => void): () => void {
  setColorScheme('light dark');
  const media = matchMedia('(prefers-color-scheme: dark)');
  const notify = () => listener(media.matches ? 'dark' : 'light');
  notify();
  media.addEventListener('change', notify);
  return () => media.removeEventListener('change', notify);
}
