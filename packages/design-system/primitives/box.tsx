import type { BlurViewProps } from 'expo-blur';
import { type ComponentProps, memo } from 'react';
import { View } from 'react-native';
import { useThemeName } from '../theme/theme-runtime';
import type { ThemeTokens } from '../theme/themes';
import { BlurBox } from './blur-box';
import { type FoundationProps, type SizeProps, splitProps, withoutEmpty } from './foundation-style';
import { tokenStyle } from './token-style';

type Elevation = 0 | 1 | 2 | 3 | 4 | 5;

/** Token props that apply to text only. */
type TextProp =
  | 'color'
  | 'fontFamily'
  | 'fontSize'
  | 'fontWeight'
  | 'letterSpacing'
  | 'lineHeight'
  | 'textAlign'
  | 'textTransform';

export type LayoutProps = Omit<FoundationProps, TextProp>;

export type BoxProps = ComponentProps<typeof View> &
  LayoutProps &
  SizeProps &
  Pick<BlurViewProps, 'blurTarget' | 'intensity' | 'tint'> & {
    /** Defaults for the background, border and drop shadow of a raised surface. */
    elevation?: Elevation | `${Elevation}`;
    dropShadow?: keyof ThemeTokens['boxShadow']['drop'];
    insetShadow?: keyof ThemeTokens['boxShadow']['inset'];
    /** Backdrop blur amount; 100 is the maximum. */
    blur?: number;
    dangerouslySetBackgroundColor?: string;
    dangerouslySetBorderColor?: string;
  };

/** A `View` styled with theme token names. */
export const Box = memo(function Box({
  elevation,
  dropShadow,
  insetShadow,
  blur,
  blurTarget,
  dangerouslySetBackgroundColor,
  dangerouslySetBorderColor,
  style,
  ...others
}: BoxProps) {
  const themeName = useThemeName();
  const [tokens, viewProps, sizes] = splitProps(others);
  const level = elevation === undefined ? undefined : (`elevation-${elevation}` as const);
  const styles = [
    withoutEmpty({
      backgroundColor: dangerouslySetBackgroundColor,
      borderColor: dangerouslySetBorderColor,
      ...sizes,
    }),
    tokenStyle(themeName, {
      ...tokens,
      dropShadow: dropShadow ?? level,
      insetShadow,
      backgroundColor: tokens.backgroundColor ?? level,
      borderColor: tokens.borderColor ?? level,
      borderWidth: tokens.borderWidth ?? level,
      display: tokens.display ?? 'flex',
    }),
    style,
  ];
  if (blur === undefined) return <View {...viewProps} style={styles} />;
  return <BlurBox amount={blur} blurTarget={blurTarget} {...viewProps} style={styles} />;
});
