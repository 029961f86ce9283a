import { getItem } from '@platform/key-value-store';
import {
  applyDisplayPreference,
  getLatestApplication,
  parseDisplayPreference,
  readDisplayPreference,
} from './display-preference';
import { markThemeReady } from './theme-ready';

const STORED_PREFERENCE_TIMEOUT_MS = 2000;
/** For developers, who write it by hand. */
const THEME_OVERRIDE_KEY = 'dev.themeOverride:v2';

const readWantedPreference = async () =>
  (await readDisplayPreference()) ?? parseDisplayPreference(await getItem(THEME_OVERRIDE_KEY)) ?? 'dark';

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
  const timeout = new Promise<null>((resolve) => setTimeout(resolve, STORED_PREFERENCE_TIMEOUT_MS, null));
  Promise.race([readWantedPreference(), timeout])
    .then((preference) => {
      // Whoever has applied another preference meanwhile knew more than this module does.
      if (preference && getLatestApplication() === ownApplication) applyDisplayPreference(preference);
    })
    .catch(() => {})
    .finally(markThemeReady);
}
