import { StyleSheet } from 'react-native-unistyles';
import { breakpoints } from './breakpoints';
import { prepareStyleEngine } from './style-engine';
import type { themes } from './themes';

type Themes = typeof themes;
type Breakpoints = typeof breakpoints;

declare module 'react-native-unistyles' {
  export interface UnistylesThemes extends Themes {}
  export interface UnistylesBreakpoints extends Breakpoints {}
}

StyleSheet.configure({
  themes: prepareStyleEngine(),
  breakpoints,
  settings: {
    initialTheme: 'dark',
    nativeBreakpointsMode: 'points',
    // As CSS variables, colours could not take an alpha, and thousands of them would be parsed with every new style.
    CSSVars: false,
  },
});
