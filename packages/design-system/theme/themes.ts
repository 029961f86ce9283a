/*
 * Builds the light and dark token sets. They differ in their colours and in the component records
 * derived from them; the other tables are the same objects in both, so mutating one would change
 * both themes.
 */
import { disableAndroidAnimatedButtonShadows } from './button-shadows';
import { type Colors, darkColors, lightColors } from './colors';
import { componentRecords } from './components';
import { avatarSize, borderRadius, borderWidth, iconSize, spacing } from './measures';
import { boxShadow, shadow } from './shadows';
import { font, typography } from './typography';

type Components = ReturnType<typeof componentRecords>;

function makeTheme(colors: Colors) {
  // One cache per theme. Spreading a theme reads the getter and so triggers the build.
  let components: Components | undefined;
  return {
    colors,
    spacing,
    borderRadius,
    borderWidth,
    iconSize,
    avatarSize,
    font,
    typography,
    shadow,
    boxShadow,
    /** Built lazily: the first render needs none of these hundreds of records. */
    get components() {
      return (components ??= disableAndroidAnimatedButtonShadows(componentRecords(colors)));
    },
  };
}

export type ThemeTokens = ReturnType<typeof makeTheme>;
export type ThemeName = 'light' | 'dark';

export const themes: Record<ThemeName, ThemeTokens> = {
  light: makeTheme(lightColors),
  dark: makeTheme(darkColors),
};
