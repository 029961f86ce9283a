/*
 * Draws the notification step: two tickable rows, an allow button and a way past it, on the shared
 * onboarding card. The ticks are local state and leave only as the selection passed to
 * onAllowNotifications, so what follows from them is up to the parent. The parent in turn reports
 * a request in progress, which disables both buttons.
 */
import { useState } from 'react';
import { useTranslation } from '@/i18n';
import { Text, useIsLargeTextLayout, VStack } from '@packages/design-system';
import { NotificationBenefitRow } from './notification-benefit-row';
import type { NotificationOnboardingSelection } from './notification-selection';
import { OnboardingLayout, type OnboardingLayoutName } from './onboarding-layout';
import { StepButton, StepButtons, StepTitle } from './step-parts';

type NotificationOnboardingStepProps = {
  layout: OnboardingLayoutName;
  /**
   * While true, neither button can be pressed, so a second request or a skip cannot overlap the
   * first. The rows stay tickable, but a tick made then does not alter the selection already
   * passed on.
   */
  isRequestingNotifications?: boolean;
  /**
   * Receives the ticks as they stand at the press. At least one is true, since the button is
   * disabled when both are off.
   */
  onAllowNotifications: (selection: NotificationOnboardingSelection) => void;
  onNotNow: () => void;
};

export function NotificationOnboardingStep({
  layout,
  isRequestingNotifications = false,
  onAllowNotifications,
  onNotNow,
}: NotificationOnboardingStepProps) {
  const { t } = useTranslation();
  // Both rows start ticked, so pressing allow straight away passes true for each.
  const [warnings, setWarnings] = useState(true);
  const [dailyForecast, setDailyForecast] = useState(true);
  // Large text lifts the width caps of 260 and 356, so that the words can use the whole card, and
  // puts a gap between the rows.
  const isTextLarge = useIsLargeTextLayout();
  return (
    <OnboardingLayout
      layout={layout}
      videoSource={require('../../assets/onboarding/cloud-onboarding.webm')}
      posterSource={require('../../assets/onboarding/cloud-onboarding-poster.jpg')}
    >
      <VStack gap="6" alignItems="center">
        <StepTitle maxWidth={isTextLarge ? undefined : 260}>{t('onboarding.notifications.title')}</StepTitle>
        <VStack width="100%" gap={isTextLarge ? '3' : undefined}>
          <NotificationBenefitRow
            label={t('onboarding.notifications.warningsLabel')}
            accessibilityHint={t('onboarding.notifications.preferenceHint')}
            checked={warnings}
            onChange={setWarnings}
          />
          <NotificationBenefitRow
            label={t('onboarding.notifications.dailyForecastLabel')}
            accessibilityHint={t('onboarding.notifications.preferenceHint')}
            checked={dailyForecast}
            onChange={setDailyForecast}
          />
        </VStack>
        <StepButtons>
          <StepButton
            variant="brand"
            icon="AddBell"
            loading={isRequestingNotifications}
            disabled={isRequestingNotifications || !(warnings || dailyForecast)}
            accessibilityHint={t('onboarding.notifications.allowHint')}
            onPress={() => onAllowNotifications({ warnings, dailyForecast })}
          >
            {t('onboarding.notifications.allowLabel')}
          </StepButton>
          <StepButton
            variant="info"
            disabled={isRequestingNotifications}
            accessibilityHint={t('onboarding.notifications.notNowHint')}
            onPress={onNotNow}
          >
            {t('onboarding.notifications.notNow')}
          </StepButton>
        </StepButtons>
        <Text
          variant="caption1"
          color="secondary"
          textAlign="center"
          maxWidth={isTextLarge ? undefined : 356}
        >
          {t('onboarding.notifications.footer')}
        </Text>
      </VStack>
    </OnboardingLayout>
  );
}
