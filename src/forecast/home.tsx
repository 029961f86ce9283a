import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PrivacyBanner } from '@/consent/privacy-banner';
import { useFeatureFlagsCacheApplied, useFeatures } from '@/core/features';
import { useOnboarding } from '@/core/onboarding';
import { useTransitionValue } from '@/core/use-transition-value';
import {
  DisplayPreferencePopover,
  OnboardingFlow,
  SavedPlacesPopover,
  useLaunchLocationPrompt,
  UserSettingsPopover,
} from '@/onboarding';
import { Box, SkeletonVisibility } from '@packages/design-system';
import { ForecastScreen } from './forecast-screen';
import { Toolbar } from './toolbar';

/** The root route, which stays mounted beneath every sheet: onboarding, then the forecast. */
export function Home() {
  const { isHydrated, isComplete } = useOnboarding();
  // A transition renders in slices, so the first responses are handled between them instead of after the whole mount.
  const shouldMountForecast = useTransitionValue(isHydrated);
  useLaunchLocationPrompt();
  const isFocused = useIsFocused();
  const [privacyNoticeVisible, setPrivacyNoticeVisible] = useState(false);

  if (!shouldMountForecast) return null;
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
