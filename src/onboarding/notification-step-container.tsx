import { useState } from 'react';
import { useLocation } from '@/core/location';
import { useSavedLocations } from '@/core/places';
import { useNotificationPermission, useNotificationPreferences } from '@/notifications';
import { applySelection, type NotificationSelection } from './notification-selection';
import { NotificationOnboardingStep } from './notification-step';
import type { OnboardingLayoutName } from './onboarding-layout';

type Props = { layout: OnboardingLayoutName; onComplete: () => void };

/** Asks for the permission and takes over what the user has ticked. Goes on whatever the answer is. */
export function NotificationOnboardingStepContainer({ layout, onComplete }: Props) {
  const { request } = useNotificationPermission();
  const preferences = useNotificationPreferences();
  const { currentLocationAccess: access } = useLocation();
  const { savedLocations, selectedWoeid } = useSavedLocations();
  const [isRequesting, setIsRequesting] = useState(false);

  async function allow(selection: NotificationSelection) {
    setIsRequesting(true);
    if ((await request()) === 'granted')
      applySelection(selection, preferences, { access, savedLocations, selectedWoeid });
    setIsRequesting(false);
    onComplete();
  }

  return (
    <NotificationOnboardingStep
      layout={layout}
      isRequesting={isRequesting}
      onAllow={(selection) => void allow(selection)}
      onNotNow={onComplete}
    />
  );
}
