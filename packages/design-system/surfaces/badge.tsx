import { memo } from 'react';
import { StyleSheet } from 'react-native-unistyles';
import { IconSlot, type IconSlotProps } from '../icons/icon-slot';
import { withoutEmpty } from '../primitives/foundation-style';
import { HStack, type StackProps } from '../primitives/stacks';
import { Text } from '../primitives/text';
import { componentStyle } from '../theme/component-style';

type BadgeProps = Omit<StackProps, 'children'> & {
  /** A colour role. The weather service names those of its levels: one that the kit doesn't know looks "primary". */
  variant?: string;
  size?: 'xs' | 'sm' | 'md';
  startIcon?: IconSlotProps['icon'];
  endIcon?: IconSlotProps['icon'];
  dangerouslySetColor?: string;
  dangerouslySetIconColor?: string;
  children?: string;
};

/** A label of one line in a coloured pill. */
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
  const iconStyle = [styles.part('icon', size, variant), withoutEmpty({ color: dangerouslySetIconColor })];
  return (
    <HStack
      alignItems="center"
      alignSelf="flex-start"
      overflow="hidden"
      maxWidth={maxWidth}
      {...props}
      style={[
        styles.part('root', size, variant),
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
        style={[styles.part('text', size, variant), withoutEmpty({ color: dangerouslySetColor })]}
      >
        {children}
      </Text>
      <IconSlot icon={endIcon} variant="fill" size="xs" style={iconStyle} />
    </HStack>
  );
});

const styles = StyleSheet.create((theme) => ({
  part: (part: 'root' | 'icon' | 'text', size: string, variant: string) => ({
    ...componentStyle(
      theme,
      `badge/size/${size}/${part}/rest`,
      `badge/variant/primary/${part}/rest`,
      `badge/variant/${variant}/${part}/rest`,
    ),
  }),
}));
