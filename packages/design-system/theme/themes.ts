import { type Colors, darkColors, lightColors } from './colors';
import { componentRecords } from './components';
import { avatarSize, borderRadius, borderWidth, iconSize, spacing } from './measures';
import { boxShadow, shadow } from './shadows';
import { font, typography } from './typography';

const theme = (colors: Colors) => ({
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
  components: componentRecords(colors),
});

export type ThemeTokens = ReturnType<typeof theme> & {
  /** How strongly an elevated surface blurs what is behind it. A theme without it blurs nothing. */
  blur?: Partial<Record<`elevation-${0 | 1 | 2 | 3 | 4 | 5}`, number>>;
};

export const themes: { light: ThemeTokens; dark: ThemeTokens } = {
  light: theme(lightColors),
  dark: theme(darkColors),
};

export type ThemeName = keyof typeof themes;
