/*
 * Starts the consent check on mount, shows a spinner while it runs, and tells the parent once it
 * is over.
 */
import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator } from 'react-native';
import { useTranslation } from '@/i18n';
import { Box, useTheme } from '@packages/design-system';
import { settleConsent } from './settle-consent';

/** Shows a spinner during the consent check, which may present the consent service's own screen. */
export function PrivacyOnboardingStep({ onComplete }: { onComplete: () => void }) {
  const { t } = useTranslation();
  const theme = useTheme();
  const complete = useEffectEvent(onComplete);

  // The empty dependency list gives one check per mount. The effect event lets it call the latest
  // onComplete even if the parent passes a new function on each render, and the returned function
  // abandons the check on unmount.
  useEffect(() => settleConsent(() => complete()), []);

  return (
    <Box flex="1" alignItems="center" justifyContent="center" backgroundColor="primary">
      <ActivityIndicator
        accessibilityLabel={t('forecast.splashLoadingLabel')}
        color={theme.colors.foreground.primary}
      />
    </Box>
  );
}
