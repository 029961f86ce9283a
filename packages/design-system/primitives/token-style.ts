import { StyleSheet, type TextStyle } from 'react-native';
import { fallbackWeight } from '../theme/fallback-weight';
import { type ThemeName, type ThemeTokens, themes } from '../theme/themes';
import { type FoundationProps, foundationStyle, shadowStyle } from './foundation-style';

type TokenProps = FoundationProps & { dropShadow?: string; insetShadow?: string };

/** Far more than the application uses. Only the numeric flex props keep the number of styles from being fixed. */
const MAX_STYLES = 4000;
const styles = new Map<string, TextStyle>();

/** Each family holds a single weight, but a fallback font (CJK has no other) needs to be told which to use. */
function weightOf(theme: ThemeTokens, ramp: FoundationProps['fontFamily']) {
  const weight = ramp && theme.typography[ramp]?.fontWeight;
  return weight && { fontWeight: fallbackWeight(weight) };
}

/** The style of a set of tokens, created once per theme: a browser then reuses its classes, and a phone the object. */
export function tokenStyle(themeName: ThemeName, props: TokenProps): TextStyle {
  let key: string = themeName;
  for (const name in props) {
    const token = props[name as keyof TokenProps];
    if (token !== undefined) key += ` ${name}:${token}`;
  }
  const known = styles.get(key);
  if (known) return known;

  const theme = themes[themeName];
  const { dropShadow, insetShadow, ...tokens } = props;
  const { style } = StyleSheet.create({
    style: {
      ...shadowStyle(theme, dropShadow, insetShadow),
      ...weightOf(theme, tokens.fontFamily),
      ...foundationStyle(theme, tokens),
    } as TextStyle,
  });
  if (styles.size === MAX_STYLES) styles.clear();
  styles.set(key, style);
  return style;
}
