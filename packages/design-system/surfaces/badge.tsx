/*
 * Draws a small label with an optional icon on either side. The size and variant are turned into
 * theme style names, which yield separate styles for the container, the icons and the text. Colour
 * overrides are layered over these, and on the container the caller's style comes last, so it
 * wins. The label is limited to one line and may shrink, which keeps a long text within the
 * maximum width of 200 unless the caller sets another.
 */
import { memo } from 'react';
import { IconSlot, type IconSlotProps } from '../icons/icon-slot';
import { withoutEmpty } from '../primitives/foundation-style';
import { HStack, type StackProps } from '../primitives/stacks';
import { Text } from '../primitives/text';
import { componentStyle } from '../theme/component-style';
import { useTheme } from '../theme/theme-runtime';
import type { ThemeTokens } from '../theme/themes';

type BadgeProps = Omit<StackProps, 'children'> & {
  /**
   * A colour role. Any string is accepted, since the weather service sends these; an unknown one falls back to
   * "primary".
   */
  variant?: string;
  size?: 'xs' | 'sm' | 'md';
  startIcon?: IconSlotProps['icon'];
  endIcon?: IconSlotProps['icon'];
  /**
   * Colours the text only; the icons have their own override below.
   */
  dangerouslySetColor?: string;
  dangerouslySetIconColor?: string;
  children?: string;
};

function badgeStyles(theme: ThemeTokens, size: string, variant: string) {
  // For size "xs" and variant "alert", part('text') asks for badge/size/xs/text/rest,
  // badge/variant/primary/text/rest and badge/variant/alert/text/rest.
  const part = (name: string) =>
    componentStyle(
      theme,
      `badge/size/${size}/${name}/rest`,
      `badge/variant/primary/${name}/rest`,
      `badge/variant/${variant}/${name}/rest`,
    );
  return { root: part('root'), icon: part('icon'), text: part('text') };
}

/** A one-line label in a coloured pill. */
export const Badge = memo(function Badge({
  variant = 'primary',
  size = 'md',
  maxWidth = 200,
  startIcon,
  endIcon,
  dangerouslySetBackgroundColor,
  dangerouslySetBorderColor,
  dangerouslySetColor,
  dangerouslySetIconColor,
  style,
  children,
  ...props
}: BadgeProps) {
  const theme = useTheme();
  const { root, icon, text } = badgeStyles(theme, size, variant);
  // One style serves both icons, so they cannot be coloured separately.
  const iconStyle = [icon, withoutEmpty({ color: dangerouslySetIconColor })];
  return (
    <HStack
      alignItems="center"
      alignSelf="flex-start"
      overflow="hidden"
      maxWidth={maxWidth}
      {...props}
      style={[
        root,
        withoutEmpty({
          backgroundColor: dangerouslySetBackgroundColor,
          borderColor: dangerouslySetBorderColor,
        }),
        style,
      ]}
    >
      <IconSlot icon={startIcon} variant="fill" size="xs" style={iconStyle} />
      <Text
        variant="inherit"
        color="inherit"
        numberOfLines={1}
        flexShrink="1"
        style={[text, withoutEmpty({ color: dangerouslySetColor })]}
      >
        {children}
      </Text>
      <IconSlot icon={endIcon} variant="fill" size="xs" style={iconStyle} />
    </HStack>
  );
});
