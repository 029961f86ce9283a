import { type ThemeName, useThemeRuntime } from '@design-system';

/** The active theme, for components with a light and a dark variant. */
export const useColorScheme = (): ThemeName => (useThemeRuntime().rt.themeName === 'dark' ? 'dark' : 'light');
