import { HStack, Icon, type IconName, Text } from '@packages/design-system';

export const CardTitle = ({ iconName, children }: { iconName: IconName; children: string }) => (
  <HStack gap="1.5" alignItems="center">
    <Icon name={iconName} variant="fill" size="sm" color="secondary" aria-hidden />
    <Text variant="label2/emphasized" color="secondary" accessibilityRole="header" flexShrink="1">
      {children}
    </Text>
  </HStack>
);
