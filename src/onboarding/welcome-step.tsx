/*
 * Lays out the first onboarding screen from a table: the variant picks the body text, the labels
 * and hints, and the name of the handler behind each button. The component looks that name up
 * among the callbacks it was given, so it holds no state and decides nothing about location
 * itself. A null `body` or `second` in the table leaves that part out.
 */
import { useTranslation } from '@/i18n';
import { Icon, Text, VStack } from '@packages/design-system';
import { OnboardingLayout, type OnboardingLayoutName } from './onboarding-layout';
import { StepButton, StepButtons, StepTitle } from './step-parts';

/** "default" is for a new user, the others for a migrated user with and without location access. */
const variants = {
  default: {
    body: null,
    first: {
      handler: 'onUseLocation',
      icon: 'Location',
      label: 'onboarding.welcome.useLocationLabel',
      hint: 'onboarding.welcome.useLocationHint',
    },
    second: {
      handler: 'onSearchCity',
      label: 'onboarding.welcome.searchCityLabel',
      hint: 'onboarding.welcome.searchCityHint',
    },
  },
  existingGoodLocation: {
    body: 'onboarding.existingGoodLocation.body',
    first: {
      handler: 'onGetStarted',
      icon: undefined,
      label: 'onboarding.existingGoodLocation.getStartedLabel',
      hint: 'onboarding.existingGoodLocation.getStartedHint',
    },
    second: null,
  },
  existingBadLocation: {
    body: 'onboarding.existingBadLocation.body',
    first: {
      handler: 'onUseLocation',
      icon: 'Location',
      label: 'onboarding.welcome.useLocationLabel',
      hint: 'onboarding.existingBadLocation.useLocationHint',
    },
    second: {
      handler: 'onNotNow',
      label: 'onboarding.existingBadLocation.notNowLabel',
      hint: 'onboarding.existingBadLocation.notNowHint',
    },
  },
} as const;

/**
 * The callbacks are optional and not tied to the variant by type. Pass those its table entry
 * names: `onUseLocation` and `onSearchCity` for "default", `onGetStarted` for
 * "existingGoodLocation", `onUseLocation` and `onNotNow` for "existingBadLocation".
 */
type WelcomeOnboardingStepProps = {
  variant?: keyof typeof variants;
  layout: OnboardingLayoutName;
  /**
   * Shows the first button as loading and disables the second, so that the user cannot take the
   * other way while the request is open.
   */
  isRequestingLocation?: boolean;
  /**
   * Applies to the first button whatever its handler is, so it would disable
   * "existingGoodLocation"'s button too.
   */
  isUseLocationDisabled?: boolean;
  onUseLocation?: () => void;
  onSearchCity?: () => void;
  onGetStarted?: () => void;
  onNotNow?: () => void;
};

/**
 * `handlers` collects what is not destructured by name, which is just the four callbacks. A new
 * prop that is not a callback should be destructured too, to stay out of it.
 */
export function WelcomeOnboardingStep({
  variant = 'default',
  layout,
  isRequestingLocation = false,
  isUseLocationDisabled = false,
  ...handlers
}: WelcomeOnboardingStepProps) {
  const { t } = useTranslation();
  // For "existingBadLocation", `first.handler` is "onUseLocation" and `second.handler` is
  // "onNotNow". The `as const` on the table keeps these as literal types, which lets them index
  // `handlers`.
  const { body, first, second } = variants[variant];
  return (
    <OnboardingLayout
      layout={layout}
      videoSource={require('../../assets/onboarding/beach-onboarding.webm')}
      posterSource={require('../../assets/onboarding/beach-onboarding-poster.jpg')}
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
            loading={isRequestingLocation}
            disabled={isUseLocationDisabled}
            accessibilityHint={t(first.hint)}
            onPress={handlers[first.handler]}
          >
            {t(first.label)}
          </StepButton>
          {second && (
            <StepButton
              variant="info"
              disabled={isRequestingLocation}
              accessibilityHint={t(second.hint)}
              onPress={handlers[second.handler]}
            >
              {t(second.label)}
            </StepButton>
          )}
        </StepButtons>
      </VStack>
    </OnboardingLayout>
  );
}
