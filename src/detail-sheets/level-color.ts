import { useColorScheme } from '@/core/appearance';
import { type ThemeName, type ThemeTokens, useTheme } from '@packages/design-system';

/** The spectrum tokens of a level's colour in the light and the dark theme. */
export type LevelColor = readonly [light: SpectrumName, dark: SpectrumName];

type SpectrumName = keyof ThemeTokens['colors']['spectrum'];

export const resolveLevelColor = (theme: ThemeTokens, themeName: ThemeName, [light, dark]: LevelColor) =>
  theme.colors.spectrum[themeName === 'dark' ? dark : light];

/** Returns `resolveLevelColor` bound to the current theme. */
export function useLevelColor(): (color: LevelColor) => string {
  const theme = useTheme();
  const themeName = useColorScheme();
  return (color) => resolveLevelColor(theme, themeName, color);
}
