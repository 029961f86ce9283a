/*
 * Builds a menu link row with an optional second line. The subtitle is drawn as that line and also
 * passed on as the row's detail; without one, or with an empty one, the accessory is not drawn
 * either.
 */
import type { ReactNode } from 'react';
import { HStack, Text, useIsLargeTextLayout } from '@packages/design-system';
import { MenuLinkRow, type MenuLinkRowProps } from '../menu-row';

type NotificationSettingRowProps = Omit<MenuLinkRowProps, 'children' | 'detail'> & {
  subtitle?: string;
  subtitleIsAlert?: boolean;
  /** Shown before the subtitle, on its line. */
  subtitleAccessory?: ReactNode;
};

export function NotificationSettingRow({
  subtitle,
  subtitleIsAlert = false,
  subtitleAccessory,
  ...rowProps
}: NotificationSettingRowProps) {
  // Undefined lifts the limit, so large text wraps instead of being cut to one line.
  const numberOfLines = useIsLargeTextLayout() ? undefined : 1;
  return (
    <MenuLinkRow {...rowProps} detail={subtitle}>
      {subtitle ? (
        <HStack gap="1.5" alignItems="center">
          {subtitleAccessory}
          <Text
            variant="label3"
            color={subtitleIsAlert ? 'alert' : 'secondary'}
            numberOfLines={numberOfLines}
            flexShrink="1"
          >
            {subtitle}
          </Text>
        </HStack>
      ) : null}
    </MenuLinkRow>
  );
}
