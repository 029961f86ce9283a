import { useIsFocused } from 'expo-router';
import { startTransition, useEffect, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PrivacyBanner } from '@/consent/privacy-banner';
import { useFeatureFlagsCacheApplied, useFeatures } from '@/core/features';
import { useOnboarding } from '@/core/onboarding';
import {
  DisplayPreferencePopover,
  OnboardingFlow,
  SavedPlacesPopover,
  useLaunchLocationPrompt,
  UserSettingsPopover,
} from '@/onboarding';
import { Box, SkeletonVisibility } from '@design-system';
import { ForecastScreen } from './forecast-screen';
import { Toolbar } from './toolbar';

/**
 * What the application shows first and keeps beneath everything else: the first steps, and from then on the
 * forecast.
 */
export function Home() {
  const { isHydrated, isComplete } = useOnboarding();
  const [hasBegun, setHasBegun] = useState(isHydrated);
  useEffect(() => {
    // A transition is drawn in pieces: the answer to the first request arrives between them, and not after all.
    if (isHydrated) startTransition(() => setHasBegun(true));
  }, [isHydrated]);
  useLaunchLocationPrompt();
  const isFocused = useIsFocused();
  const [privacyNoticeVisible, setPrivacyNoticeVisible] = useState(false);

  if (!hasBegun) return null;
  if (!isComplete) return <OnboardingFlow />;
  return (
    <Box flex="1">
      <PrivacyNotice onVisibilityChange={setPrivacyNoticeVisible} />
      <UserSettingsPopover>
        <SavedPlacesPopover>
          <DisplayPreferencePopover>
            <SkeletonVisibility isInView={isFocused}>
              <ForecastScreen privacyNoticeVisible={privacyNoticeVisible} />
            </SkeletonVisibility>
            <Toolbar />
          </DisplayPreferencePopover>
        </SavedPlacesPopover>
      </UserSettingsPopover>
    </Box>
  );
}

/** Waits for the stored remote flags, so that a notice that was switched off remotely is never requested. */
function PrivacyNotice({ onVisibilityChange }: { onVisibilityChange: (isVisible: boolean) => void }) {
  const { privacyNoticeBanner } = useFeatures();
  const areFlagsApplied = useFeatureFlagsCacheApplied();
  const { top } = useSafeAreaInsets();
  if (!privacyNoticeBanner || !areFlagsApplied) return null;
  return <PrivacyBanner topInset={top} onVisibilityChange={onVisibilityChange} />;
}
