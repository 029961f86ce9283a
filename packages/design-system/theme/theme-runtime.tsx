import { createContext, type PropsWithChildren, use, useSyncExternalStore } from 'react';
import { createListeners } from '@packages/platform/listeners';
import { useWindow, type WindowMetrics } from '@packages/platform/window';
import { contentSizeCategoryOf } from '../typography/large-text';
import { type ThemeName, type ThemeTokens, themes } from './themes';

const listeners = createListeners();
let applied: ThemeName = 'dark';

/** The application's theme, for code outside components. */
export const themeRuntime = {
  get themeName() {
    return applied;
  },
  setTheme(name: ThemeName) {
    if (name === applied) return;
    applied = name;
    listeners.emit();
  },
};

const ThemeContext = createContext<ThemeName>('dark');

/** Passes the application's theme to everything inside. Mounted once, at the root. */
export function AppliedTheme({ children }: PropsWithChildren) {
  const name = useSyncExternalStore(listeners.subscribe, () => applied);
  return <ThemeContext value={name}>{children}</ThemeContext>;
}

/** Renders what is inside in the named theme, whatever the application's theme. */
export const ScopedTheme = ({ name, children }: PropsWithChildren<{ name: ThemeName }>) => (
  <ThemeContext value={name}>{children}</ThemeContext>
);

export const useThemeName = (): ThemeName => use(ThemeContext);

export const useTheme = (): ThemeTokens => themes[useThemeName()];

type ThemeRuntime = {
  theme: ThemeTokens;
  rt: { themeName: ThemeName; screen: Pick<WindowMetrics, 'width' | 'height'>; contentSizeCategory: string };
};

/** The tokens with the facts of the window. Unlike `useTheme` it re-renders with the window's size. */
export function useThemeRuntime(): ThemeRuntime {
  const themeName = useThemeName();
  const { width, height, fontScale } = useWindow();
  const contentSizeCategory = contentSizeCategoryOf(fontScale);
  return { theme: themes[themeName], rt: { themeName, screen: { width, height }, contentSizeCategory } };
}
