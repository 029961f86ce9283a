import { useTranslation } from '@/i18n';
import { Icon, Text, VStack } from '@design-system';
import { OnboardingLayout, type OnboardingLayoutName } from './onboarding-layout';
import { StepButton, StepButtons, StepTitle } from './step-parts';

/** For a new user, and for one of the previous application who shares the location or doesn't. */
const variants = {
  default: {
    body: null,
    first: {
      icon: 'Location',
      label: 'onboarding.welcome.useLocationLabel',
      hint: 'onboarding.welcome.useLocationHint',
    },
    second: { label: 'onboarding.welcome.searchCityLabel', hint: 'onboarding.welcome.searchCityHint' },
  },
  existingGoodLocation: {
    body: 'onboarding.existingGoodLocation.body',
    first: {
      icon: undefined,
      label: 'onboarding.existingGoodLocation.getStartedLabel',
      hint: 'onboarding.existingGoodLocation.getStartedHint',
    },
    second: null,
  },
  existingBadLocation: {
    body: 'onboarding.existingBadLocation.body',
    first: {
      icon: 'Location',
      label: 'onboarding.welcome.useLocationLabel',
      hint: 'onboarding.existingBadLocation.useLocationHint',
    },
    second: {
      label: 'onboarding.existingBadLocation.notNowLabel',
      hint: 'onboarding.existingBadLocation.notNowHint',
    },
  },
} as const;

type WelcomeOnboardingStepProps = {
  variant: keyof typeof variants;
  layout: OnboardingLayoutName;
  /** The first button is at work, and the second has to wait. */
  isBusy?: boolean;
  isFirstDisabled?: boolean;
  onFirst: () => void;
  onSecond?: () => void;
};

export function WelcomeOnboardingStep({
  variant,
  layout,
  isBusy = false,
  isFirstDisabled = false,
  onFirst,
  onSecond,
}: WelcomeOnboardingStepProps) {
  const { t } = useTranslation();
  const { body, first, second } = variants[variant];
  return (
    <OnboardingLayout
      layout={layout}
      clip={require('../../assets/onboarding/beach-onboarding.webm')}
      poster={require('../../assets/onboarding/beach-onboarding-poster.jpg')}
    >
      <VStack gap="5" alignItems="center">
        <VStack gap="2.5" alignItems="center" alignSelf="stretch">
          <Icon name="ZEP" size="lg" variant="fill" color="brand" aria-hidden />
          <StepTitle maxWidth={300}>{t('onboarding.welcome.title')}</StepTitle>
          {body && (
            <Text variant="label2" textAlign="center" maxWidth={300}>
              {t(body)}
            </Text>
          )}
        </VStack>
        <StepButtons>
          <StepButton
            variant="brand"
            icon={first.icon}
            loading={isBusy}
            disabled={isFirstDisabled}
            accessibilityHint={t(first.hint)}
            onPress={onFirst}
          >
            {t(first.label)}
          </StepButton>
          {second && (
            <StepButton
              variant="info"
              disabled={isBusy}
              accessibilityHint={t(second.hint)}
              onPress={onSecond}
            >
              {t(second.label)}
            </StepButton>
          )}
        </StepButtons>
      </VStack>
    </OnboardingLayout>
  );
}
