import { type ThemeName, type ThemeTokens, useThemeRuntime } from '@design-system';

/** How a level looks in the light theme and in the dark one, by names of the spectrum. */
export type LevelColor = readonly [light: SpectrumName, dark: SpectrumName];

type SpectrumName = keyof ThemeTokens['colors']['spectrum'];

export const resolveLevelColor = (
  theme: ThemeTokens,
  themeName: ThemeName | undefined,
  [light, dark]: LevelColor,
) => theme.colors.spectrum[themeName === 'dark' ? dark : light];

/** Gives the colour of a level in the theme in use. */
export function useLevelColor(): (color: LevelColor) => string {
  const { theme, rt } = useThemeRuntime();
  return (color) => resolveLevelColor(theme, rt.themeName, color);
}
