import { StyleSheet } from 'react-native-unistyles';
import { useScopedTheme } from '../theme/scoped-theme';
import { type FoundationProps, foundationStyle, shadowStyle } from './foundation-style';

// Spread into an object literal: the Unistyles Babel plugin detects the theme dependency only there.
const foundation = StyleSheet.create((theme) => ({
  tokens: (props: FoundationProps) => ({ ...foundationStyle(theme, props) }),
  shadow: (drop?: string, inset?: string) => ({ ...shadowStyle(theme, drop, inset) }),
}));

/** Token styles that follow the application's theme without a re-render, or plain ones inside a `ScopedTheme`. */
export function useFoundation() {
  const theme = useScopedTheme();
  if (!theme) return foundation;
  return {
    tokens: (props: FoundationProps) => foundationStyle(theme, props),
    shadow: (drop?: string, inset?: string) => shadowStyle(theme, drop, inset),
  };
}
