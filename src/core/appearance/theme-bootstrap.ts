import { getItem } from '@platform/key-value-store';
import { withTimeLimit } from '@platform/with-time-limit';
import {
  applyDisplayPreference,
  getAppliedToken,
  parseDisplayPreference,
  readDisplayPreference,
} from './display-preference';
import { markThemeReady } from './theme-ready';

const STORED_PREFERENCE_TIMEOUT_MS = 2000;
/** Nothing in the application writes it: developers set it by hand. */
const THEME_OVERRIDE_KEY = 'dev.themeOverride:v2';

const readLaunchPreference = async () =>
  (await readDisplayPreference()) ?? parseDisplayPreference(await getItem(THEME_OVERRIDE_KEY)) ?? 'dark';

let isInstalled = false;

/**
 * Applies dark before the first render, then the saved choice if storage returns it in time. Slow or failing storage
 * never holds up the launch.
 */
export function installDevThemeToggle() {
  if (isInstalled) return markThemeReady();
  isInstalled = true;

  applyDisplayPreference('dark');
  const ownToken = getAppliedToken();
  withTimeLimit('theme bootstrap', STORED_PREFERENCE_TIMEOUT_MS, readLaunchPreference())
    .then((preference) => {
      // The provider may have applied a preference meanwhile. It wins, because it knows the feature flag.
      if (getAppliedToken() === ownToken) applyDisplayPreference(preference);
    })
    .catch(() => {})
    .finally(markThemeReady);
}
