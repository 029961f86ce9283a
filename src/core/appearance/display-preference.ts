import { config } from '@/core/config';
import { type ThemeName, themeRuntime } from '@design-system';
import { getColorScheme, onColorSchemeChange, setColorScheme } from '@platform/appearance';
import { getItem, setItem } from '@platform/key-value-store';
import { createListeners } from '@platform/listeners';

const displayPreferences = ['system', 'dark', 'light'] as const;
/** The theme that the user wants: always the same one, or the device's. */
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

function showTheme(theme: ThemeName) {
  if (themeRuntime.themeName !== theme) themeRuntime.setTheme(theme);
}

/** Draws everything in the wanted theme from now on. Nothing is stored. */
export function applyDisplayPreference(preference: DisplayPreference) {
  applied?.stopFollowing?.();
  applied = { preference };
  setColorScheme(preference === 'system' ? 'follow' : preference);
  showTheme(resolveDisplayTheme(preference, getColorScheme()));
  if (preference !== 'system') return;
  applied.stopFollowing = onColorSchemeChange((scheme) => showTheme(resolveDisplayTheme('system', scheme)));
}

/** The latest application: another object each time, so that one can tell whether another has followed. */
export const getLatestApplication = (): object | undefined => applied;

/** Nothing until a preference has been applied. */
export const getAppliedDisplayPreference = (): DisplayPreference | undefined => applied?.preference;

export const getRenderedThemeName = (): ThemeName =>
  themeRuntime.themeName ?? resolveDisplayTheme('system', getColorScheme());

const readPreference = async (key: string) => parseDisplayPreference(await getItem(key));

/** The choice that the user has saved. */
export const readDisplayPreference = () => readPreference(config.displayPreferenceStorageKey);

/** What holds while the user has saved no choice: decided at the first start, and kept. */
export const readInitialDisplayPreference = () => readPreference(config.displayPreferenceInitialStorageKey);

export const persistInitialDisplayPreference = (preference: DisplayPreference) =>
  setItem(config.displayPreferenceInitialStorageKey, preference);

const writeListeners = createListeners<[DisplayPreference]>();

/** The listeners hear of the choice before it is written, whatever becomes of the writing. */
export async function persistDisplayPreference(preference: DisplayPreference) {
  writeListeners.emit(preference);
  await setItem(config.displayPreferenceStorageKey, preference);
}

export const subscribeToDisplayPreferenceWrites = writeListeners.subscribe;
