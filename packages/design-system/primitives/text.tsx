/*
 * Renders text whose family, size, letter spacing and line height come from one ramp, the
 * `variant`, unless a prop names another ramp for one of them. `tokenStyle` resolves the names for
 * the current theme, and `PlatformText` receives the font scale limit. The style array runs from
 * weakest to strongest: raw sizes, tokens, raw colour, then the caller's `style`.
 */
import { type ComponentProps, memo, type ReactNode } from 'react';
import type { TextStyle } from 'react-native';
import { useThemeName } from '../theme/theme-runtime';
import { rampOf, type TypographyKey } from '../theme/typography';
import { useDynamicTypeRampEnabled, useMaxFontSizeMultiplier } from '../typography/font-scaling';
import { DEFAULT_DYNAMIC_TYPE_RAMPS } from '../typography/font-scaling-limits';
import { type FoundationProps, type SizeProps, splitProps, withoutEmpty } from './foundation-style';
import { PlatformText } from './platform-text';
import { tokenStyle } from './token-style';

/**
 * Left out of `TextProps`. `flexShrink` is not listed, because the component gives the value '1'
 * extra treatment.
 */
type FlexProp =
  | 'alignContent'
  | 'alignItems'
  | 'alignSelf'
  | 'columnGap'
  | 'display'
  | 'flex'
  | 'flexDirection'
  | 'flexGrow'
  | 'flexWrap'
  | 'justifyContent'
  | 'overflow'
  | 'rowGap';

export type TextProps = Omit<ComponentProps<typeof PlatformText>, 'maxFontSizeMultiplier'> &
  Omit<FoundationProps, FlexProp | 'color' | 'lineHeight'> &
  SizeProps & {
    variant?: TypographyKey | 'inherit';
    color?: FoundationProps['color'] | 'inherit';
    /**
     * With 'none' the style has no line height, so the font's natural one applies. A ramp name
     * here also overrides the CJK detection.
     */
    lineHeight?: TypographyKey | 'none';
    maxFontSizeMultiplier?: number | null;
    textDecorationLine?: TextStyle['textDecorationLine'];
    verticalAlign?: TextStyle['verticalAlign'];
    dangerouslySetColor?: string;
  };

/**
 * Has no `g` flag, so `test` keeps no position between calls and the shared expression can be
 * reused.
 */
const cjk = /[\u1100-\u11FF\u2E80-\u30FF\u31C0-\u9FFF\uAC00-\uD7AF\uF900-\uFAFF\uFF00-\uFFEF]/;

/**
 * Looks only at strings directly in `children`: `['Kyoto ', '京都']` matches through its second
 * entry, but text inside a nested element is not examined.
 */
const containsCjk = (children: ReactNode): boolean =>
  Array.isArray(children)
    ? children.some((child) => typeof child === 'string' && cjk.test(child))
    : typeof children === 'string' && cjk.test(children);

/** Unlike Yoga, CSS stops shrinking a text at its longest word, which then overlaps its neighbours. */
const fullyShrinkable = { minWidth: 0 };

/** Text styled with a typography ramp and a colour role of the theme. */
export const Text = memo(function Text({
  variant = 'body1',
  color = 'primary',
  lineHeight,
  textDecorationLine,
  verticalAlign,
  maxFontSizeMultiplier,
  dangerouslySetColor,
  style,
  ...others
}: TextProps) {
  const themeName = useThemeName();
  const [tokens, textProps, sizes] = splitProps(others);
  // With `inherit` there is no ramp, so the font props stay undefined unless given and a nested
  // text takes them from its parent.
  const ramp = variant === 'inherit' ? undefined : variant;
  // The ramps' line heights are too tight for CJK, which keeps the font's natural one.
  const line = lineHeight ?? (containsCjk(textProps.children) ? 'none' : ramp);
  // Called even without a ramp, since hooks must run in the same order on every render.
  const limit = useMaxFontSizeMultiplier(ramp, maxFontSizeMultiplier);
  const isRampDynamic = useDynamicTypeRampEnabled();
  return (
    <PlatformText
      maxFontSizeMultiplier={limit}
      dynamicTypeRamp={isRampDynamic && ramp ? DEFAULT_DYNAMIC_TYPE_RAMPS[rampOf(ramp)] : undefined}
      {...textProps}
      style={[
        tokens.flexShrink === '1' ? fullyShrinkable : undefined,
        withoutEmpty({ textDecorationLine, verticalAlign, ...sizes }),
        tokenStyle(themeName, {
          ...tokens,
          color: color === 'inherit' ? undefined : color,
          fontFamily: tokens.fontFamily ?? ramp,
          fontSize: tokens.fontSize ?? ramp,
          letterSpacing: tokens.letterSpacing ?? ramp,
          lineHeight: line === 'none' ? undefined : line,
        }),
        dangerouslySetColor ? { color: dangerouslySetColor } : undefined,
        style,
      ]}
    />
  );
});
