import { StyleSheet } from 'react-native';
import { useThemeName } from './theme-runtime';
import { type ThemeName, type ThemeTokens, themes } from './themes';

type Styles = Parameters<typeof StyleSheet.create>[0];

/** A style sheet that reads the theme, as a hook. It is computed once per theme and follows the nearest `ScopedTheme`. */
export function createStyles<Sheet extends Styles>(make: (theme: ThemeTokens) => Sheet & Styles) {
  const sheets: Partial<Record<ThemeName, Readonly<Sheet>>> = {};
  return function useStyles(): Readonly<Sheet> {
    const name = useThemeName();
    return (sheets[name] ??= StyleSheet.create<Sheet>(make(themes[name])));
  };
}
