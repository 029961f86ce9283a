import { getItem } from '@packages/platform/key-value-store';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import {
  applyDisplayPreference,
  getAppliedDisplayPreference,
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
 * Applies the saved choice if storage returns it in time, and else dark, the initial theme. Slow or failing storage
 * never holds up the launch.
 */
export function installDevThemeToggle() {
  if (isInstalled) return markThemeReady();
  isInstalled = true;

  // Nothing is applied before: Android lifts an override late, so "system" would start in the wrong theme.
  void withTimeLimit('theme bootstrap', STORED_PREFERENCE_TIMEOUT_MS, readLaunchPreference())
    .catch(() => 'dark' as const)
    .then((preference) => {
      // The provider may have applied a preference meanwhile. It wins, because it knows the feature flag.
      if (!getAppliedDisplayPreference()) applyDisplayPreference(preference);
    })
    .finally(markThemeReady);
}
