import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator } from 'react-native';
import { useTranslation } from '@/i18n';
import { Box, useThemeRuntime } from '@design-system';
import { settleConsent } from './settle-consent';

/** The last step: nothing to do for the user but to answer the privacy service, should it ask. */
export function PrivacyOnboardingStep({ onComplete }: { onComplete: () => void }) {
  const { t } = useTranslation();
  const { theme } = useThemeRuntime();
  const complete = useEffectEvent(onComplete);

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
