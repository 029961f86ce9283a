import { useEffect, useState } from 'react';
import { config } from '@/core/config';
import { useFeatures } from '@/core/features';
import { type CurrentLocationAccess, hasGoodCurrentLocationAccess, useLocation } from '@/core/location';
import { type MigrationResult, useMigrationResult } from '@/core/migration';
import { type OnboardingCompletionSource, useOnboarding } from '@/core/onboarding';
import { useSavedLocations } from '@/core/places';
import { useUnitsPreference } from '@/core/units';
import { breakpoints } from '@packages/design-system';
import { useWindow } from '@packages/platform/window';
import { NotificationOnboardingStepContainer } from './notification-step-container';
import { PrivacyOnboardingStep } from './privacy-step';
import { WelcomeOnboardingStep } from './welcome-step';
import { ExistingUserLocationStep, LocationStep } from './welcome-steps';

/** The steps that the flow can start on, and the completion source that each leads to. */
const completionSources = {
  location: 'default',
  existingGoodLocation: 'existing-good-location',
  existingBadLocation: 'existing-bad-location',
} as const satisfies Record<string, OnboardingCompletionSource>;

type WelcomeStep = keyof typeof completionSources;
type OnboardingStep = WelcomeStep | 'notifications' | 'privacy';

function chooseWelcomeStep(
  migration: MigrationResult | null,
  access: CurrentLocationAccess,
  savedCount: number,
): WelcomeStep {
  const isExistingUser = migration !== null && migration.migrated.length > 0;
  if (config.onboardingForceExistingUserGoodLocation) return 'existingGoodLocation';
  if (isExistingUser && hasGoodCurrentLocationAccess(access)) return 'existingGoodLocation';
  if (config.onboardingForceExistingUserBadLocation) return 'existingBadLocation';
  return isExistingUser && savedCount > 0 ? 'existingBadLocation' : 'location';
}

/**
 * True once location access is granted, in the system settings too, or a city is picked in the search. After an
 * interrupted onboarding that city may be saved already, so a selection counts as well as a longer list.
 */
function useHasFoundPlace(welcomeStep: WelcomeStep): boolean {
  const { savedLocations, selectedWoeid } = useSavedLocations();
  const { currentLocationAccess } = useLocation();
  const [countAtMount] = useState(savedLocations.length);

  if (welcomeStep === 'existingGoodLocation') return false;
  if (hasGoodCurrentLocationAccess(currentLocationAccess)) return true;
  return welcomeStep === 'location' && (savedLocations.length > countAtMount || selectedWoeid !== null);
}

/**
 * A link can open the preferences over onboarding. They stay busy until a unit change settles, which the forecast's
 * prefetch normally reports. No forecast is mounted yet, so there is nothing to wait for.
 */
function useSettleUnitChanges() {
  const { pendingUnitSystem, markUnitSystemRefreshSettled } = useUnitsPreference();
  useEffect(() => {
    if (pendingUnitSystem) markUnitSystemRefreshSettled(pendingUnitSystem);
  }, [pendingUnitSystem, markUnitSystemRefreshSettled]);
}

/** Rendered in place of the forecast. Steps only move forward and are not persisted: a relaunch starts over. */
export function OnboardingFlow() {
  const { completeOnboarding } = useOnboarding();
  const { notificationSettings } = useFeatures();
  const { currentLocationAccess } = useLocation();
  const { savedLocations } = useSavedLocations();
  const migration = useMigrationResult();
  const layout = useWindow().width >= breakpoints.md ? 'wide' : 'compact';
  useSettleUnitChanges();

  const [welcomeStep] = useState(() =>
    chooseWelcomeStep(migration, currentLocationAccess, savedLocations.length),
  );
  const [step, setStep] = useState<OnboardingStep>(welcomeStep);
  const stepAfterWelcome = welcomeStep === 'location' ? 'notifications' : 'privacy';
  // A permission request can resolve after the flow has moved on.
  const leaveWelcome = () => setStep((current) => (current === welcomeStep ? stepAfterWelcome : current));

  const hasFoundPlace = useHasFoundPlace(welcomeStep);
  if (hasFoundPlace && step === welcomeStep) setStep(stepAfterWelcome);
  // The step needs the notification providers, which are mounted only while the flag is on.
  if (step === 'notifications' && !notificationSettings) setStep('privacy');

  switch (step) {
    case 'location':
      return <LocationStep layout={layout} onContinue={leaveWelcome} />;
    case 'existingBadLocation':
      return <ExistingUserLocationStep layout={layout} onContinue={leaveWelcome} />;
    case 'existingGoodLocation':
      return <WelcomeOnboardingStep variant={step} layout={layout} onGetStarted={leaveWelcome} />;
    case 'notifications':
      return <NotificationOnboardingStepContainer layout={layout} onComplete={() => setStep('privacy')} />;
    case 'privacy':
      return (
        <PrivacyOnboardingStep onComplete={() => void completeOnboarding(completionSources[welcomeStep])} />
      );
  }
}
