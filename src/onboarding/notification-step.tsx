import { useState } from 'react';
import { useTranslation } from '@/i18n';
import { Checkbox, isAxCategory, Text, useFontScale, VStack } from '@design-system';
import type { NotificationSelection } from './notification-selection';
import { OnboardingLayout, type OnboardingLayoutName } from './onboarding-layout';
import { StepButton, StepButtons, StepTitle } from './step-parts';

const kinds = [
  ['severe', 'onboarding.notifications.warningsLabel'],
  ['daily', 'onboarding.notifications.dailyForecastLabel'],
] as const;

type NotificationOnboardingStepProps = {
  layout: OnboardingLayoutName;
  isRequesting: boolean;
  onAllow: (selection: NotificationSelection) => void;
  onNotNow: () => void;
};

/** Offers the notifications, all ticked. */
export function NotificationOnboardingStep({
  layout,
  isRequesting,
  onAllow,
  onNotNow,
}: NotificationOnboardingStepProps) {
  const { t } = useTranslation();
  const [selection, setSelection] = useState<NotificationSelection>({ severe: true, daily: true });
  const isTextLarge = isAxCategory(useFontScale().contentSizeCategory);
  return (
    <OnboardingLayout
      layout={layout}
      clip={require('../../assets/onboarding/cloud-onboarding.webm')}
      poster={require('../../assets/onboarding/cloud-onboarding-poster.jpg')}
    >
      <VStack gap="6" alignItems="center">
        <StepTitle maxWidth={isTextLarge ? undefined : 260}>{t('onboarding.notifications.title')}</StepTitle>
        <VStack width="100%">
          {kinds.map(([kind, label]) => (
            <Checkbox
              key={kind}
              checked={selection[kind]}
              onChange={(isTicked) => setSelection({ ...selection, [kind]: isTicked })}
              label={<Text variant="label2">{t(label)}</Text>}
              accessibilityLabel={t(label)}
              accessibilityHint={t('onboarding.notifications.preferenceHint')}
              width="100%"
              minHeight={52}
            />
          ))}
        </VStack>
        <StepButtons>
          <StepButton
            variant="brand"
            icon="AddBell"
            loading={isRequesting}
            disabled={isRequesting || !(selection.severe || selection.daily)}
            accessibilityHint={t('onboarding.notifications.allowHint')}
            onPress={() => onAllow(selection)}
          >
            {t('onboarding.notifications.allowLabel')}
          </StepButton>
          <StepButton
            variant="info"
            disabled={isRequesting}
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
