import { type ThemeTokens, themes } from '@packages/design-system/theme/themes';

export type ColorRole = keyof ThemeTokens['colors']['foreground'];

/** A colour alias from the service as a foreground role, or `fallback` if the theme lacks it. */
export const colorRole = (name: string | null | undefined, fallback: ColorRole): ColorRole =>
  name && Object.hasOwn(themes.dark.colors.foreground, name) ? (name as ColorRole) : fallback;
