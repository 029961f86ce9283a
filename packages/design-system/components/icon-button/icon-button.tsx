/*
 * Takes its colours from the variants it shares with `Button` and its dimensions from styles of
 * its own. Loading is folded into `disabled` at the start, which blocks presses, turns off the
 * press scale and picks the disabled colours. Colour changes are animated with the same timing as
 * the pressed shadow, and the dimensions follow the font scale.
 */
import { memo } from 'react';
import { ActivityIndicator } from 'react-native';
import { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { Icon, type IconProps } from '../../icons/icon';
import { useAnimatedVariantColor } from '../../primitives/animated-theme';
import { AnimatedPressable } from '../../primitives/pressable';
import { componentStyle } from '../../theme/component-style';
import { useTheme } from '../../theme/theme-runtime';
import type { ThemeTokens } from '../../theme/themes';
import { getIconButtonControlMetrics, getIconButtonIconSize } from '../../typography/control-metrics';
import { useComponentFontScale, useMaxFontSizeMultiplier } from '../../typography/font-scaling';
import type { PushButtonProps } from '../button/button';
import { buttonStyles, type IconButtonSize } from '../button/button-styles';
import { pressTiming, usePressEffects } from '../button/use-press-effects';

export type IconButtonProps = PushButtonProps & {
  name: IconProps['name'];
  size?: IconButtonSize;
  /** Overrides the variant's icon colour in every state. */
  iconColor?: keyof ThemeTokens['colors']['foreground'];
};

function iconButtonStyles(theme: ThemeTokens, size: IconButtonSize) {
  // Read at rest whatever the state, since pressing or disabling changes the colours and not the
  // size.
  const part = (name: string) => componentStyle(theme, `iconButton/size/${size}/${name}/rest`);
  return { root: part('root'), icon: part('icon') };
}

/** A round, icon-only button. While loading it shows a spinner and can't be pressed. */
export const IconButton = memo(function IconButton({
  name,
  variant = 'primary',
  size = 'md',
  iconVariant = 'outline',
  iconColor,
  loading = false,
  disabled: disabledProp = false,
  disableEffects = false,
  maxFontSizeMultiplier,
  style,
  accessibilityLabel,
  onPressIn,
  onPressOut,
  ...pressableProps
}: IconButtonProps) {
  const theme = useTheme();
  const disabled = disabledProp || loading;
  const { pressed, handlers, effectStyle } = usePressEffects({
    theme,
    variant,
    isScaled: !disableEffects && !disabled,
    onPressIn,
    onPressOut,
  });

  // No `size` here: the dimensions come from `iconButtonStyles`, and those of `Button` must not be
  // mixed in.
  const colors = buttonStyles(theme, { variant, disabled, pressed });
  const sizes = iconButtonStyles(theme, size);
  const { iconSizeToken, ...icon } = sizes.icon;
  const color = iconColor ? theme.colors.foreground[iconColor] : colors.icon.color;

  const cap = useMaxFontSizeMultiplier('control', maxFontSizeMultiplier);
  const iconSize = getIconButtonIconSize(theme, size);
  // The spinner and the minimum height need this scale worked in by hand; the glyph gets its
  // unscaled size and `cap`, and grows as text does. An icon of 20 at a scale of 1.5 has a spinner
  // of 30.
  const scale = useComponentFontScale(cap, iconSize);
  const { minHeight, iconCellHeight, paddingVertical } = getIconButtonControlMetrics(theme, size, scale);
  // With a vertical padding of 10, a border of 1 leaves 9, so the two still add up to 10.
  const { borderWidth = 0 } = colors.root;
  // Round whatever the glyph's width, and the same size with or without a border.
  const sizeStyle = {
    height: 'auto',
    width: 'auto',
    minHeight,
    minWidth: minHeight,
    paddingHorizontal: 0,
    paddingVertical: Math.max(0, paddingVertical - borderWidth),
  } as const;

  const background = useAnimatedVariantColor(colors.root, 'backgroundColor');
  const border = useAnimatedVariantColor(colors.root, 'borderColor');
  // Fades to the new colours in 220 ms, the same as the pressed shadow. `colorStyle` comes after
  // `colors.root` in the style list, so the fading values win over the fixed ones.
  const colorStyle = useAnimatedStyle(
    () => ({
      backgroundColor: withTiming(background.get(), pressTiming),
      borderColor: withTiming(border.get(), pressTiming),
    }),
    [background, border],
  );

  // The order of the styles matters: `sizeStyle` must follow the theme's, whose width, height and
  // padding it replaces.
  return (
    <AnimatedPressable
      disabled={disabled}
      {...handlers}
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      accessibilityRole="button"
      aria-disabled={disabled}
      aria-busy={loading}
      accessibilityLabel={loading ? `${accessibilityLabel ?? ''}, loading` : accessibilityLabel}
      {...pressableProps}
      style={[
        sizes.root,
        colors.root,
        sizeStyle,
        effectStyle,
        colorStyle,
        typeof style === 'function' ? style({ pressed }) : style,
      ]}
    >
      {loading ? (
        <ActivityIndicator aria-hidden size={Math.round(iconSize * scale)} color={color} />
      ) : (
        <Icon
          name={name}
          size={iconSizeToken}
          variant={iconVariant}
          dangerouslySetColor={color}
          maxFontSizeMultiplier={cap}
          style={[icon, { lineHeight: iconCellHeight }]}
          aria-hidden
        />
      )}
    </AnimatedPressable>
  );
});
