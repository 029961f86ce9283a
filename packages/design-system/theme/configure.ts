import { Platform } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { breakpoints } from './breakpoints';
import { mendBrowserEngine } from './browser-engine';
import type { ComponentStyle } from './component-records';
import { type ThemeTokens, themes } from './themes';

type Themes = typeof themes;
type Breakpoints = typeof breakpoints;

declare module 'react-native-unistyles' {
  export interface UnistylesThemes extends Themes {}
  export interface UnistylesBreakpoints extends Breakpoints {}
}

/** Android draws an inner shadow anew in every frame of a fade, so there a pressed button changes its ground only. */
function withoutPressedShadows(theme: ThemeTokens): ThemeTokens {
  const components = Object.entries<ComponentStyle>(theme.components).map(([key, style]) => {
    if (!/^button\/.*\/pressed$/.test(key)) return [key, style];
    const { boxShadow: _, ...rest } = style;
    return [key, rest];
  });
  return { ...theme, components: Object.fromEntries(components) };
}

export const disableAndroidAnimatedButtonShadows = ({ light, dark }: Themes): Themes =>
  Platform.OS === 'android'
    ? { light: withoutPressedShadows(light), dark: withoutPressedShadows(dark) }
    : { light, dark };

if (Platform.OS === 'web') mendBrowserEngine();

StyleSheet.configure({
  themes: disableAndroidAnimatedButtonShadows(themes),
  breakpoints,
  settings: {
    initialTheme: 'dark',
    nativeBreakpointsMode: 'points',
    // As CSS variables, colours could not take an alpha, and thousands of them would be parsed with every new style.
    CSSVars: false,
  },
});
