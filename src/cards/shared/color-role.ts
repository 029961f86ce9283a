import { type ThemeTokens, themes } from '@design-system/theme/themes';

export type ColorRole = keyof ThemeTokens['colors']['foreground'];

/** The colour for texts and icons that the service names, if the theme has one of that name. */
export const colorRole = (name: string | null | undefined, fallback: ColorRole): ColorRole =>
  name && Object.hasOwn(themes.dark.colors.foreground, name) ? (name as ColorRole) : fallback;
