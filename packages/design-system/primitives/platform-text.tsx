import type { ComponentProps, ReactNode } from 'react';
import { type LayoutChangeEvent, type StyleProp, Text, type TextStyle } from 'react-native';
import { useWindow } from '@packages/platform/window';
import { shrinkToFit } from './shrink-to-fit';

/** The effective value of a property in a nested style array. */
function lastOf(style: StyleProp<TextStyle>, property: 'fontSize' | 'lineHeight' | 'letterSpacing'): unknown {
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
}: ComponentProps<typeof Text>): ReactNode {
  const { fontScale, width } = useWindow();
  const scale = allowFontScaling ? Math.min(fontScale, maxFontSizeMultiplier || Infinity) : 1;
  const level = props.accessibilityRole === 'header' ? 2 : undefined;
  const textProps = {
    'aria-level': level,
    ...props,
    style: scale === 1 ? style : [style, scaledStyle(style, scale)],
  };
  if (!adjustsFontSizeToFit || props.numberOfLines !== 1) return <Text {...textProps} />;

  function handleLayout(event: LayoutChangeEvent) {
    shrinkToFit((event.nativeEvent as unknown as { target: HTMLElement }).target, minimumFontScale);
    props.onLayout?.(event);
  }
  // Keyed, because `onLayout` stays silent when only the room around a shrunken text grows.
  return <Text key={width} {...textProps} onLayout={handleLayout} />;
}
