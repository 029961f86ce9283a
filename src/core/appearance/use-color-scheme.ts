import { type ThemeName, useThemeName } from '@packages/design-system';

/** The active theme, for components with a light and a dark variant. */
export const useColorScheme = (): ThemeName => useThemeName();
