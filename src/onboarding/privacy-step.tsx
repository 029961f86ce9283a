import { useEffect, useRef } from 'react';
import { ActivityIndicator } from 'react-native';
import { logTap } from '@/analytics';
import { useTranslation } from '@/i18n';
import { Box, useThemeRuntime } from '@design-system';
import { settleConsent } from './settle-consent';

/** The last step: nothing to do for the user but to answer the privacy service, should it ask. */
export function PrivacyOnboardingStep({ onComplete }: { onComplete: () => void }) {
  const { t } = useTranslation();
  const { theme } = useThemeRuntime();
  const hasBegun = useRef(false);

  useEffect(() => {
    if (hasBegun.current) return;
    hasBegun.current = true;
    void settleConsent().then((isResolved) => {
      if (isResolved)
        logTap({
          eventDescription: 'consent_tap',
          moduleName: 'onboarding',
          linkElement: 'setting',
          linkText: 'consent-trap-resolved',
        });
      onComplete();
    });
  }, [onComplete]);

  return (
    <Box flex="1" alignItems="center" justifyContent="center" backgroundColor="primary">
      <ActivityIndicator
        accessibilityLabel={t('forecast.splashLoadingLabel')}
        color={theme.colors.foreground.primary}
      />
    </Box>
  );
}
