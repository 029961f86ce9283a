import { getItem } from '@platform/key-value-store';
import {
  applyDisplayPreference,
  getLatestApplication,
  parseDisplayPreference,
  readDisplayPreference,
} from './display-preference';
import { markThemeReady } from './theme-ready';

const storedPreferenceTimeoutMs = 2000;
/** For developers, who write it by hand. */
const themeOverrideKey = 'dev.themeOverride:v2';

const readWantedPreference = async () =>
  (await readDisplayPreference()) ?? parseDisplayPreference(await getItem(themeOverrideKey)) ?? 'dark';

let isInstalled = false;

/**
 * Brings up the appearance before anything is drawn: dark at once, then the stored choice if the store tells it
 * in time. A slow or broken store costs the choice, never the start.
 */
export function installDevThemeToggle() {
  if (isInstalled) return markThemeReady();
  isInstalled = true;

  applyDisplayPreference('dark');
  const ownApplication = getLatestApplication();
  const timeout = new Promise<null>((resolve) => setTimeout(resolve, storedPreferenceTimeoutMs, null));
  Promise.race([readWantedPreference(), timeout])
    .then((preference) => {
      // Whoever has applied another preference meanwhile knew more than this module does.
      if (preference && getLatestApplication() === ownApplication) applyDisplayPreference(preference);
    })
    .catch(() => {})
    .finally(markThemeReady);
}
