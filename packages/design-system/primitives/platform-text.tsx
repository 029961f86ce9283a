import type { ComponentProps } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { useWindow } from '@platform/window';

/** What a style list says of one property: the last word counts. */
function lastOf(style: StyleProp<TextStyle>, property: 'fontSize' | 'lineHeight' | 'letterSpacing'): unknown {
  if (!Array.isArray(style)) return style ? (style as TextStyle)[property] : undefined;
  for (const entry of style.toReversed()) {
    const value = lastOf(entry, property);
    if (value !== undefined) return value;
  }
  return undefined;
}

function grownStyle(style: StyleProp<TextStyle>, scale: number): TextStyle {
  const properties = ['fontSize', 'lineHeight', 'letterSpacing'] as const;
  const grown = properties.flatMap((property) => {
    const value = lastOf(style, property);
    return typeof value === 'number' ? [[property, value * scale]] : [];
  });
  return Object.fromEntries(grown);
}

/**
 * Text that grows with the user's text size up to its limit: a phone's text does so by itself, a browser's doesn't.
 * A browser also ranks headings. The title of a screen asks for the first level, all others stand below it.
 */
export function PlatformText({
  allowFontScaling = true,
  maxFontSizeMultiplier,
  style,
  ...props
}: ComponentProps<typeof Text>) {
  const { fontScale } = useWindow();
  const scale = allowFontScaling ? Math.min(fontScale, maxFontSizeMultiplier || Infinity) : 1;
  const level = props.accessibilityRole === 'header' ? 2 : undefined;
  return (
    <Text aria-level={level} {...props} style={scale === 1 ? style : [style, grownStyle(style, scale)]} />
  );
}
