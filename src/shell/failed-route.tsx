/*
 * Shows an error message with a retry button that calls back to the owner, which also supplies the
 * loading state. A close button joins it when there is a screen to return to.
 */
import { router } from 'expo-router';
import { useTranslation } from '@/i18n';
import { Box, Button, SheetHeader, Text, VStack } from '@packages/design-system';
import type { FailedRouteProps } from './retryable-routes';

/** Stands in for a screen whose code could not be downloaded. */
export function FailedRoute({ isLoading, onRetry }: FailedRouteProps) {
  // The wording is borrowed from the place search, alert and forecast texts, so editing those keys
  // changes this screen too.
  const { t } = useTranslation();
  // Without a history, `router.back()` would have nowhere to go, so the header is left out and
  // retry remains.
  return (
    <Box flex="1">
      {router.canGoBack() && (
        <SheetHeader
          right={{ kind: 'close', accessibilityLabel: t('alerts.closeLabel'), onPress: () => router.back() }}
        />
      )}
      <VStack flex="1" gap="6" alignItems="center" justifyContent="center" spacing="6">
        <VStack gap="1" alignItems="center">
          <Text variant="title3/emphasized" textAlign="center" accessibilityRole="header" aria-level={1}>
            {t('places.searchErrorTitle')}
          </Text>
          <Text color="secondary" textAlign="center">
            {t('places.searchErrorSubtitle')}
          </Text>
        </VStack>
        <Button variant="secondary" size="lg" loading={isLoading} onPress={onRetry}>
          {t('forecast.retry')}
        </Button>
      </VStack>
    </Box>
  );
}
