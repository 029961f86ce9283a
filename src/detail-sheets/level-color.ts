import { type ThemeTokens, useThemeRuntime } from '@design-system';

/** How a level looks in the light theme and in the dark one, by names of the spectrum. */
export type LevelColor = readonly [light: SpectrumName, dark: SpectrumName];

type SpectrumName = keyof ThemeTokens['colors']['spectrum'];

/** Gives the colour of a level in the theme in use. */
export function useLevelColor(): (color: LevelColor) => string {
  const { theme, rt } = useThemeRuntime();
  return ([light, dark]) => theme.colors.spectrum[rt.themeName === 'dark' ? dark : light];
}
