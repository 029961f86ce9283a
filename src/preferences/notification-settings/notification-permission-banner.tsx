/*
 * Shows a card with a picture, a title, a text and one button, in a version for asking and one for
 * a denied permission. The status picks the text keys, the analytics word and the callback
 * together, so they cannot drift apart. The card's background belongs to the current theme, while
 * everything inside it is drawn in the opposite one.
 */
import { logTap } from '@/analytics';
import { useColorScheme } from '@/core/appearance';
import { useTranslation } from '@/i18n';
import type { NotificationPermissionStatus } from '@/notifications';
import { Box, Button, ScopedTheme, Text, useIsLargeTextLayout, VStack } from '@packages/design-system';
import { NotificationBannerIllustration } from './notification-banner-illustration';

/**
 * Keeps the button from stretching across a wide card; the limit is dropped in the large text
 * layout, where the label needs the room.
 */
const BUTTON_MAX_WIDTH = 240;

type NotificationPermissionBannerProps = {
  variant: NotificationPermissionStatus;
  moduleName: string;
  onAllow: () => void;
  onOpenSettings: () => void;
};

/** Asks for the notification permission, or leads to the settings once the system no longer prompts. */
export function NotificationPermissionBanner({
  variant,
  moduleName,
  onAllow,
  onOpenSettings,
}: NotificationPermissionBannerProps) {
  const { t } = useTranslation();
  // The accent background is light in the dark theme and dark in the light one.
  const oppositeTheme = useColorScheme() === 'light' ? 'dark' : 'light';
  // The prefix is completed below with Title, Description, Button and ButtonHint, so each version
  // needs all four texts. The const assertions keep the prefixes as literal types instead of
  // widening them to string.
  const { textPrefix, linkText, action } =
    variant === 'denied'
      ? ({
          textPrefix: 'notifications.banner.denied',
          linkText: 'open-settings',
          action: onOpenSettings,
        } as const)
      : ({ textPrefix: 'notifications.banner.allow', linkText: 'allow', action: onAllow } as const);
  const buttonMaxWidth = useIsLargeTextLayout() ? undefined : BUTTON_MAX_WIDTH;
  const buttonLabel = t(`${textPrefix}Button`);

  function handlePress() {
    // Logged first, because the action may take the user out of the app.
    logTap({ eventDescription: 'notification_permission_tap', moduleName, linkElement: 'setting', linkText });
    action();
  }

  return (
    <Box
      backgroundColor="accent"
      borderRadius="lg"
      alignItems="center"
      spacingHorizontal="4"
      spacingBottom="6"
    >
      <ScopedTheme name={oppositeTheme}>
        <NotificationBannerIllustration variant={variant} />
        <VStack gap="4" alignItems="center" alignSelf="stretch">
          <VStack gap="1" alignSelf="stretch">
            <Text variant="headline1/emphasized" textAlign="center">
              {t(`${textPrefix}Title`)}
            </Text>
            <Text textAlign="center">{t(`${textPrefix}Description`)}</Text>
          </VStack>
          <Box width="100%" maxWidth={buttonMaxWidth}>
            <Button
              variant="brand"
              size="lg"
              accessibilityLabel={buttonLabel}
              accessibilityHint={t(`${textPrefix}ButtonHint`)}
              onPress={handlePress}
            >
              {buttonLabel}
            </Button>
          </Box>
        </VStack>
      </ScopedTheme>
    </Box>
  );
}
