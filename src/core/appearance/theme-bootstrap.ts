import { getItem } from '@platform/key-value-store';
import { withTimeLimit } from '@platform/with-time-limit';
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
  withTimeLimit('theme bootstrap', STORED_PREFERENCE_TIMEOUT_MS, readWantedPreference())
    .then((preference) => {
      // Whoever has applied another preference meanwhile knew more than this module does.
      if (getLatestApplication() === ownApplication) applyDisplayPreference(preference);
    })
    .catch(() => {})
    .finally(markThemeReady);
}
