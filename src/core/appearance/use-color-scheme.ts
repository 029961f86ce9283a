import { type ThemeName, useThemeRuntime } from '@design-system';

/** The theme that is drawn, for what comes in a light and a dark variant. */
export const useColorScheme = (): ThemeName => (useThemeRuntime().rt.themeName === 'dark' ? 'dark' : 'light');
