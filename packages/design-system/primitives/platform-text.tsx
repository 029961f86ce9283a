import type { ComponentProps } from 'react';
import { type LayoutChangeEvent, type StyleProp, Text, type TextStyle } from 'react-native';
import { useWindow } from '@platform/window';
import { weightOf } from '../theme/typography';
import { shrinkToFit } from './shrink-to-fit';

/** The effective value of a property in a nested style array. */
function lastOf<Property extends keyof TextStyle>(
  style: StyleProp<TextStyle>,
  property: Property,
): TextStyle[Property] {
  if (!Array.isArray(style)) return style ? (style as TextStyle)[property] : undefined;
  for (const entry of style.toReversed()) {
    const value = lastOf(entry, property);
    if (value !== undefined) return value;
  }
  return undefined;
}

function scaledStyle(style: StyleProp<TextStyle>, scale: number): TextStyle {
  const properties = ['fontSize', 'lineHeight', 'letterSpacing'] as const;
  const scaled = properties.flatMap((property) => {
    const value = lastOf(style, property);
    return typeof value === 'number' ? [[property, value * scale]] : [];
  });
  return Object.fromEntries(scaled);
}

/** Each family holds a single weight, but a fallback font (CJK has no other) needs to be told which to use. */
function fallbackWeight(style: StyleProp<TextStyle>): TextStyle | undefined {
  const family = lastOf(style, 'fontFamily');
  return family ? { fontWeight: weightOf(family) as TextStyle['fontWeight'] } : undefined;
}

/**
 * Applies the font scale and `adjustsFontSizeToFit`, which react-native-web's `Text` ignores. Headings default to
 * level 2; a screen's title passes `aria-level={1}`.
 */
export function PlatformText({
  allowFontScaling = true,
  maxFontSizeMultiplier,
  adjustsFontSizeToFit,
  minimumFontScale,
  style,
  ...props
}: ComponentProps<typeof Text>) {
  const { fontScale, width } = useWindow();
  const scale = allowFontScaling ? Math.min(fontScale, maxFontSizeMultiplier || Infinity) : 1;
  const level = props.accessibilityRole === 'header' ? 2 : undefined;
  const textProps = {
    'aria-level': level,
    ...props,
    style: [fallbackWeight(style), style, scale === 1 ? undefined : scaledStyle(style, scale)],
  };
  if (!adjustsFontSizeToFit || props.numberOfLines !== 1) return <Text {...textProps} />;

  function handleLayout(event: LayoutChangeEvent) {
    shrinkToFit((event.nativeEvent as unknown as { target: HTMLElement }).target, minimumFontScale);
    props.onLayout?.(event);
  }
  // Keyed, because `onLayout` stays silent when only the room around a shrunken text grows.
  return <Text key={width} {...textProps} onLayout={handleLayout} />;
}
