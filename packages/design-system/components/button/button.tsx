/*
 * Combines theme, press state and font scale into one pressable row: start slot, label, end slot.
 * `usePressEffects` supplies `pressed`, which picks the colours, and the animated style; the font
 * scales then set the heights and icon sizes. Both slots stay mounted and are opened or closed
 * through `visible`, so an icon that comes or goes slides instead of jumping. Loading uses the
 * start slot for the spinner and closes the end slot.
 */
import { isValidElement, memo, type ReactNode } from 'react';
import { ActivityIndicator, type StyleProp, type ViewStyle } from 'react-native';
import { IconSlot, type IconSlotProps } from '../../icons/icon-slot';
import { AnimatedPressable, type PressableProps } from '../../primitives/pressable';
import { Text } from '../../primitives/text';
import type { ComponentStyle } from '../../theme/component-records';
import { useTheme } from '../../theme/theme-runtime';
import { getButtonControlMetrics, getButtonTextStyle } from '../../typography/control-metrics';
import {
  ResolvedControlFontScalingProvider,
  useComponentFontScale,
  useMaxFontSizeMultiplier,
} from '../../typography/font-scaling';
import { AnimatedIconSlot } from './animated-icon-slot';
import { type ButtonSize, buttonStyles, type ButtonVariant } from './button-styles';
import { usePressEffects } from './use-press-effects';

/**
 * The function form is called during render with `pressed` from `usePressEffects`; the pressable
 * itself receives the result, not the function.
 */
type ButtonStyle = StyleProp<ViewStyle> | ((state: { pressed: boolean }) => StyleProp<ViewStyle>);

/** The props that `Button` and `IconButton` share. */
export type PushButtonProps = Omit<PressableProps, 'children' | 'disabled' | 'style' | 'width'> & {
  variant?: ButtonVariant;
  iconVariant?: 'outline' | 'fill';
  loading?: boolean;
  disabled?: boolean;
  /** Disables the press scale animation. */
  disableEffects?: boolean;
  maxFontSizeMultiplier?: number;
  style?: ButtonStyle;
};

export type ButtonProps = PushButtonProps & {
  size?: ButtonSize;
  startIcon?: IconSlotProps['icon'];
  endIcon?: IconSlotProps['icon'];
  /** The label: a text on one line, or an element with a layout of its own. */
  children?: ReactNode;
};

/** A button with a label. While loading it shows a spinner, but can still be pressed unless it is also disabled. */
export const Button = memo(function Button({
  variant = 'primary',
  size = 'md',
  iconVariant = 'outline',
  startIcon,
  endIcon,
  loading = false,
  disabled = false,
  disableEffects = false,
  maxFontSizeMultiplier,
  children,
  style,
  accessibilityLabel,
  onPressIn,
  onPressOut,
  ...pressableProps
}: ButtonProps) {
  const theme = useTheme();
  const { pressed, handlers, effectStyle } = usePressEffects({
    theme,
    variant,
    isScaled: !disableEffects,
    onPressIn,
    onPressOut,
  });
  const { root, icon, text } = buttonStyles(theme, { variant, size, disabled, pressed });
  // `iconSizeToken` goes to the icon as a prop, so it is taken out of the styles. A theme without
  // an icon font size gives 0, and so slots with no width.
  const { iconSizeToken = 'sm', fontSize: iconFontSize = 0, ...iconStyle } = icon;

  const cap = useMaxFontSizeMultiplier('control', maxFontSizeMultiplier);
  // The unscaled metrics come first because each font scale is asked for the size it applies to.
  // The second call then takes the three scales to work out the final heights.
  const base = getButtonControlMetrics(theme, size);
  const scale = {
    label: useComponentFontScale(cap, base.labelLineHeight),
    icon: useComponentFontScale(cap, iconFontSize),
    iconCell: useComponentFontScale(cap, base.iconCellHeight),
  };
  const { minHeight, paddingVertical, labelLineHeight, iconCellHeight } = getButtonControlMetrics(
    theme,
    size,
    scale,
  );

  const { borderWidth = 0, paddingHorizontal = 0 } = root;
  // Subtract the border from the padding, so that outlined and filled buttons have the same size.
  const sizeStyle = {
    minHeight,
    paddingVertical: Math.max(0, paddingVertical - borderWidth),
    paddingHorizontal: paddingHorizontal - borderWidth,
    gap: 0,
  };
  // Views don't grow with the system font size as text does, so the slot's size is multiplied
  // here: an icon of 20 at a scale of 1.3 gets a slot 26 wide. The gap sits on the slots and the
  // row's own is set to 0, so that a closed slot leaves no space behind.
  const slot = {
    iconSize: Math.round(iconFontSize * scale.icon),
    iconCellHeight: Math.ceil(iconCellHeight * scale.iconCell),
    gap: root.gap ?? 0,
  };
  const renderIcon = (name: IconSlotProps['icon']) => (
    <IconSlot
      icon={name}
      size={iconSizeToken}
      variant={iconVariant}
      maxFontSizeMultiplier={cap}
      style={[iconStyle, { fontSize: iconFontSize, lineHeight: iconCellHeight }]}
      aria-hidden
    />
  );

  // Props in `pressableProps` replace those set before them, such as `accessibilityRole`.
  // `onPressIn` and `onPressOut` aren't among them: they were handed to `usePressEffects`, so the
  // spread can't displace its handlers. The caller's `style` comes last in the list.
  return (
    <AnimatedPressable
      disabled={disabled}
      {...handlers}
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      alignContent="center"
      maxWidth="100%"
      accessibilityRole="button"
      aria-disabled={disabled}
      aria-busy={loading}
      accessibilityLabel={loading ? `${accessibilityLabel ?? ''}, loading` : accessibilityLabel}
      {...pressableProps}
      style={[root, sizeStyle, effectStyle, typeof style === 'function' ? style({ pressed }) : style]}
    >
      <AnimatedIconSlot {...slot} position="start" visible={loading || Boolean(startIcon)}>
        {loading ? (
          <ActivityIndicator aria-hidden size={slot.iconSize} color={icon.color} />
        ) : (
          renderIcon(startIcon)
        )}
      </AnimatedIconSlot>
      <Label style={getButtonTextStyle(text, labelLineHeight)} cap={cap} isEnlarged={scale.label > 1}>
        {children}
      </Label>
      <AnimatedIconSlot {...slot} position="end" visible={Boolean(endIcon) && !loading}>
        {renderIcon(endIcon)}
      </AnimatedIconSlot>
    </AnimatedPressable>
  );
});

type LabelProps = {
  children: ReactNode;
  style: ComponentStyle;
  cap: number | undefined;
  isEnlarged: boolean;
};

function Label({ children, style, cap, isEnlarged }: LabelProps) {
  // An empty string counts as no label too.
  if (!children) return null;
  // A custom element sets its own text props, so it gets the cap through a provider instead.
  if (isValidElement(children))
    return (
      <ResolvedControlFontScalingProvider maxFontSizeMultiplier={cap}>
        {children}
      </ResolvedControlFontScalingProvider>
    );
  return (
    <Text
      variant="inherit"
      color="inherit"
      numberOfLines={1}
      // An enlarged label gives back some of its size rather than lose its end.
      adjustsFontSizeToFit={isEnlarged}
      textAlign="center"
      flexShrink="1"
      maxFontSizeMultiplier={cap}
      style={style}
    >
      {children}
    </Text>
  );
}
