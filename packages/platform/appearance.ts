import { logNativeCall } from './browser-phone';

export type ColorScheme = 'light' | 'dark';

let chosen: ColorScheme | 'follow' = 'follow';

const DARK_SCHEME = '(prefers-color-scheme: dark)';

/** Overrides the color scheme, or returns to the device's. */
export function setColorScheme(scheme: ColorScheme | 'follow'): void {
  logNativeCall('appearance', 'setColorScheme', { scheme });
  chosen = scheme;
  document.documentElement.style.colorScheme = scheme === 'follow' ? 'light dark' : scheme;
}

/** The override if there is one, else the device's scheme. Null when the device reports none. */
export function getColorScheme(): ColorScheme | null {
  if (chosen !== 'follow') return chosen;
  return matchMedia(DARK_SCHEME).matches ? 'dark' : 'light';
}

export function onColorSchemeChange(listener: (scheme: ColorScheme | null) => void): () => void {
  const media = matchMedia(DARK_SCHEME);
  const notify = () => listener(getColorScheme());
  media.addEventListener('change', notify);
  return () => media.removeEventListener('change', notify);
}
