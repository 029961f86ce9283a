/*
 * Connects the welcome screen to the location permission for two kinds of user. Both steps ask
 * through a shared hook that tracks whether a request is open, and call `onContinue` once access
 * is granted. They differ in what follows a refusal or an error.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { showLocationPermissionDialog, useLocation } from '@/core/location';
import { logHandledError } from '@/core/telemetry';
import type { OnboardingLayoutName } from './onboarding-layout';
import { WelcomeOnboardingStep } from './welcome-step';

type StepProps = { layout: OnboardingLayoutName; onContinue: () => void };

/**
 * The flag belongs to the calling component; the two steps do not share it.
 */
function useLocationRequest() {
  const { requestPermission } = useLocation();
  const [isRequesting, setIsRequesting] = useState(false);

  // Resolves to whether access was granted. A failure still rejects, after `finally` has cleared
  // the flag, so callers have to catch it.
  async function requestLocation(): Promise<boolean> {
    setIsRequesting(true);
    try {
      return (await requestPermission()).granted;
    } finally {
      setIsRequesting(false);
    }
  }
  return { isRequesting, requestLocation };
}

/** For a new user, who grants location access or searches for a city. */
export function LocationStep({ layout, onContinue }: StepProps) {
  // The search opens as a route on top, and choosing it does not call `onContinue`.
  const router = useRouter();
  const { canAskAgain } = useLocation();
  const { isRequesting, requestLocation } = useLocationRequest();
  const [isRefused, setIsRefused] = useState(false);

  async function shareLocation() {
    // Null keeps a failed request apart from a refusal: true continues, false disables the button,
    // and null leaves it usable for another try.
    const isGranted = await requestLocation().catch(() => null);
    if (isGranted) onContinue();
    else if (isGranted === false) setIsRefused(true);
  }

  return (
    <WelcomeOnboardingStep
      variant="default"
      layout={layout}
      isRequestingLocation={isRequesting}
      isUseLocationDisabled={isRefused || !canAskAgain}
      onUseLocation={() => void shareLocation()}
      onSearchCity={() => router.push({ pathname: '/places', params: { mode: 'search' } })}
    />
  );
}

/** For a migrated user who has saved places but no location access. */
export function ExistingUserLocationStep({ layout, onContinue }: StepProps) {
  const { canAskAgain, currentLocationAccess } = useLocation();
  const { isRequesting, requestLocation } = useLocationRequest();

  async function shareLocation() {
    // The system no longer prompts in this case, so the dialog takes the place of a request and
    // the step stays open.
    if (currentLocationAccess === 'denied' && !canAskAgain) return showLocationPermissionDialog();
    try {
      // A refusal changes nothing here; the user can press again or choose "not now".
      if (await requestLocation()) onContinue();
    } catch (error) {
      const stage = 'onboarding_existing_bad_location_permission_request';
      logHandledError(error, { feature: 'location', stage });
    }
  }

  return (
    <WelcomeOnboardingStep
      variant="existingBadLocation"
      layout={layout}
      isRequestingLocation={isRequesting}
      isUseLocationDisabled={isRequesting}
      onUseLocation={() => void shareLocation()}
      onNotNow={onContinue}
    />
  );
}
