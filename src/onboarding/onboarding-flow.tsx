import { useState } from 'react';
import { config } from '@/core/config';
import { useFeatures } from '@/core/features';
import { type CurrentLocationAccess, hasGoodCurrentLocationAccess, useLocation } from '@/core/location';
import { type MigrationResult, useMigrationResult } from '@/core/migration';
import { type OnboardingCompletionSource, useOnboarding } from '@/core/onboarding';
import { useSavedLocations } from '@/core/places';
import { breakpoints } from '@design-system';
import { useWindow } from '@platform/window';
import { NotificationOnboardingStepContainer } from './notification-step-container';
import { PrivacyOnboardingStep } from './privacy-step';
import { WelcomeOnboardingStep } from './welcome-step';
import { ExistingUserLocationStep, LocationStep } from './welcome-steps';

/** How each kind of user is welcomed, and what that counts as in the end. */
const sources = {
  location: 'default',
  existingGoodLocation: 'existing-good-location',
  existingBadLocation: 'existing-bad-location',
} as const satisfies Record<string, OnboardingCompletionSource>;
type Welcome = keyof typeof sources;

function chooseWelcome(
  migration: MigrationResult | null,
  access: CurrentLocationAccess,
  savedCount: number,
): Welcome {
  const isExistingUser = migration !== null && migration.migrated.length > 0;
  if (config.onboardingForceExistingUserGoodLocation) return 'existingGoodLocation';
  if (isExistingUser && hasGoodCurrentLocationAccess(access)) return 'existingGoodLocation';
  if (config.onboardingForceExistingUserBadLocation) return 'existingBadLocation';
  return isExistingUser && savedCount > 0 ? 'existingBadLocation' : 'location';
}

/**
 * Whether the question of the welcome has been answered outside of it: the location has been allowed, or a place
 * picked. After an interrupted first run that may be a place that is saved already.
 */
function useHasFoundPlace(welcome: Welcome): boolean {
  const { savedLocations, selectedWoeid } = useSavedLocations();
  const { currentLocationAccess } = useLocation();
  const [countBefore] = useState(savedLocations.length);

  if (welcome === 'existingGoodLocation') return false;
  if (hasGoodCurrentLocationAccess(currentLocationAccess)) return true;
  return welcome === 'location' && (savedLocations.length > countBefore || selectedWoeid !== null);
}

/** The first steps, in the place of the forecast. They only lead forward, and a new start begins anew. */
export function OnboardingFlow() {
  const { completeOnboarding } = useOnboarding();
  const { notificationSettings } = useFeatures();
  const { currentLocationAccess } = useLocation();
  const { savedLocations } = useSavedLocations();
  const migration = useMigrationResult();
  const layout = useWindow().width >= breakpoints.md ? 'wide' : 'compact';

  const [welcome] = useState(() => chooseWelcome(migration, currentLocationAccess, savedLocations.length));
  const [isWelcomed, setIsWelcomed] = useState(false);
  const [isNotificationStepDone, setIsNotificationStepDone] = useState(false);
  const hasFoundPlace = useHasFoundPlace(welcome);
  if (hasFoundPlace && !isWelcomed) setIsWelcomed(true);

  if (!isWelcomed) {
    const onContinue = () => setIsWelcomed(true);
    if (welcome === 'location') return <LocationStep layout={layout} onContinue={onContinue} />;
    if (welcome === 'existingBadLocation')
      return <ExistingUserLocationStep layout={layout} onContinue={onContinue} />;
    return <WelcomeOnboardingStep variant={welcome} layout={layout} onGetStarted={onContinue} />;
  }
  if (welcome === 'location' && notificationSettings && !isNotificationStepDone)
    return (
      <NotificationOnboardingStepContainer
        layout={layout}
        onComplete={() => setIsNotificationStepDone(true)}
      />
    );
  return <PrivacyOnboardingStep onComplete={() => void completeOnboarding(sources[welcome])} />;
}
