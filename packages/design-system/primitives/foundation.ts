import { StyleSheet } from 'react-native-unistyles';
import { type FoundationProps, foundationStyle, shadowStyle } from './foundation-style';

// What a helper returns is spread in place: only then is the style seen to depend on the theme.
export const foundation = StyleSheet.create((theme) => ({
  tokens: (props: FoundationProps) => ({ ...foundationStyle(theme, props) }),
  shadow: (drop?: string, inset?: string) => ({ ...shadowStyle(theme, drop, inset) }),
}));
