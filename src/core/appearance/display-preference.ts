import { config } from '@/core/config';
import { type ThemeName, themeRuntime } from '@packages/design-system';
import { followColorScheme, overrideColorScheme } from '@packages/platform/appearance';
import { getItem, setItem } from '@packages/platform/key-value-store';
import { createListeners } from '@packages/platform/listeners';

const displayPreferences = ['system', 'dark', 'light'] as const;
/** A fixed theme, or that of the device. */
export type DisplayPreference = (typeof displayPreferences)[number];

export const parseDisplayPreference = (text: string | null | undefined): DisplayPreference | null =>
  displayPreferences.find((preference) => preference === text) ?? null;

export function resolveDisplayTheme(
  preference: DisplayPreference,
  deviceScheme: ThemeName | null | undefined,
): ThemeName {
  if (preference !== 'system') return preference;
  return deviceScheme === 'light' ? 'light' : 'dark';
}

let applied: { preference: DisplayPreference; stopFollowing?: () => void } | undefined;

/** Switches the theme. Nothing is persisted. */
export function applyDisplayPreference(preference: DisplayPreference) {
  applied?.stopFollowing?.();
  applied = { preference };
  if (preference === 'system') {
    applied.stopFollowing = followColorScheme((scheme) =>
      themeRuntime.setTheme(resolveDisplayTheme('system', scheme)),
    );
  } else {
    overrideColorScheme(preference);
    themeRuntime.setTheme(preference);
  }
}

/** Undefined until a preference has been applied. */
export const getAppliedDisplayPreference = (): DisplayPreference | undefined => applied?.preference;

export const getRenderedThemeName = (): ThemeName => themeRuntime.themeName;

const readPreference = async (key: string) => parseDisplayPreference(await getItem(key));

/** The choice that the user has saved. */
export const readDisplayPreference = () => readPreference(config.displayPreferenceStorageKey);

/** Applies while the user has saved no choice. Decided on the first launch. */
export const readInitialDisplayPreference = () => readPreference(config.displayPreferenceInitialStorageKey);

export const persistInitialDisplayPreference = (preference: DisplayPreference) =>
  setItem(config.displayPreferenceInitialStorageKey, preference);

const writeListeners = createListeners<[DisplayPreference]>();

/** Listeners run before the write, whether or not it succeeds. */
export async function persistDisplayPreference(preference: DisplayPreference) {
  writeListeners.emit(preference);
  await setItem(config.displayPreferenceStorageKey, preference);
}

export const subscribeToDisplayPreferenceWrites = writeListeners.subscribe;
