import { useState } from 'react';
import { useLocation } from '@/core/location';
import { useSavedLocations } from '@/core/places';
import { logHandledError } from '@/core/telemetry';
import { useNotificationPermission, useNotificationPreferences } from '@/notifications';
import { applySelection, type NotificationOnboardingSelection } from './notification-selection';
import { NotificationOnboardingStep } from './notification-step';
import type { OnboardingLayoutName } from './onboarding-layout';

type Props = { layout: OnboardingLayoutName; onComplete: () => void };

/** Requests notification permission and, if granted, stores the selection. Completes whatever the outcome. */
export function NotificationOnboardingStepContainer({ layout, onComplete }: Props) {
  const { request } = useNotificationPermission();
  const preferences = useNotificationPreferences();
  const { currentLocationAccess: access } = useLocation();
  const { savedLocations, selectedWoeid } = useSavedLocations();
  const [isRequestingNotifications, setIsRequestingNotifications] = useState(false);

  async function handleAllowNotifications(selection: NotificationOnboardingSelection) {
    setIsRequestingNotifications(true);
    let stage = 'onboarding_permission_request';
    try {
      const status = await request();
      stage = 'onboarding_apply_selections';
      if (status === 'granted')
        applySelection(selection, preferences, { access, savedLocations, selectedWoeid });
    } catch (error) {
      logHandledError(error, { feature: 'notifications', stage });
    }
    setIsRequestingNotifications(false);
    onComplete();
  }

  return (
    <NotificationOnboardingStep
      layout={layout}
      isRequestingNotifications={isRequestingNotifications}
      onAllowNotifications={(selection) => void handleAllowNotifications(selection)}
      onNotNow={onComplete}
    />
  );
}
