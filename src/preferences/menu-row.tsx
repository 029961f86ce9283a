import type { ReactNode } from 'react';
import {
  HStack,
  Icon,
  type IconName,
  Pressable,
  type PressableProps,
  Text,
  VStack,
} from '@packages/design-system';

/** The geometry that all rows of a `MenuList` share. Large text makes a row grow. */
export const rowLayout = {
  flexDirection: 'row',
  alignItems: 'center',
  columnGap: '2.5',
  spacingVertical: '2',
  minHeight: 64,
} as const;

export const labelColor = (isDimmed: boolean) => (isDimmed ? 'secondary' : 'primary');

const PRESSED_OPACITY = 0.6;

type MenuRowProps = Omit<PressableProps, 'disabled' | 'style'> & { disabled?: boolean };

/** The whole row is one pressable and one accessibility element. */
export function MenuRow({ disabled = false, accessibilityHint, accessibilityState, ...props }: MenuRowProps) {
  return (
    <Pressable
      {...rowLayout}
      accessibilityRole="button"
      {...props}
      disabled={disabled}
      accessibilityHint={disabled ? undefined : accessibilityHint}
      accessibilityState={{ ...accessibilityState, disabled }}
      style={({ pressed }) => ({ opacity: pressed ? PRESSED_OPACITY : 1 })}
    />
  );
}

export type MenuLinkRowProps = {
  iconName: IconName;
  iconVariant?: 'outline' | 'fill';
  /** False dims the icon of a setting that is off. */
  active?: boolean;
  title: string;
  trailingValue?: string;
  /** The text in `children`. The row's label keeps screen readers from reading it there. */
  detail?: string;
  disabled?: boolean;
  accessibilityHint?: string;
  onPress?: () => void;
  /** Shown below the title. */
  children?: ReactNode;
};

/** A row that leads to another screen. */
export function MenuLinkRow({
  iconName,
  iconVariant = 'outline',
  active = true,
  title,
  trailingValue,
  detail,
  disabled = false,
  accessibilityHint,
  onPress,
  children,
}: MenuLinkRowProps) {
  return (
    <MenuRow
      disabled={disabled || !onPress}
      onPress={onPress}
      accessibilityLabel={title}
      accessibilityValue={{ text: trailingValue ?? detail }}
      accessibilityHint={accessibilityHint}
    >
      <Icon
        name={iconName}
        variant={iconVariant}
        size="sm"
        color={labelColor(disabled || !active)}
        aria-hidden
      />
      {/* The value wraps: beside it, a long title would break within its words. */}
      <HStack
        flex="1"
        flexWrap="wrap"
        alignItems="center"
        justifyContent="space-between"
        columnGap="2.5"
        rowGap="1"
      >
        <VStack flexShrink="1" gap="1">
          <Text variant="label2" color={labelColor(disabled)}>
            {title}
          </Text>
          {children}
        </VStack>
        {!!trailingValue && (
          <Text variant="label2" color="secondary">
            {trailingValue}
          </Text>
        )}
      </HStack>
      {onPress && <Icon name="ChevronRight" size="sm" color="secondary" aria-hidden />}
    </MenuRow>
  );
}
