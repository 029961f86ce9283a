import { createContext, type PropsWithChildren, use, useState } from 'react';
import { config } from '@/core/config';
import { useOnboarding } from '@/core/onboarding';
import { TipHost } from './tip-host';
import { useOnboardingPopover } from './use-onboarding-popover';

const doNothing = () => {};
const DismissUserSettingsContext = createContext(doNothing);
const DismissSavedPlacesContext = createContext(doNothing);
const UserSettingsResolvedContext = createContext(false);

/** Hides the tip that points at the settings button. */
export const useDismissUserSettingsPopover = () => use(DismissUserSettingsContext);
/** Hides the tip that points at the places button. */
export const useDismissSavedPlacesPopover = () => use(DismissSavedPlacesContext);
/** True once the settings tip has left the screen or was skipped. */
export const useUserSettingsPopoverResolved = () => use(UserSettingsResolvedContext);

/** Shows only in the session that completed onboarding. */
export function UserSettingsPopover({ children }: PropsWithChildren) {
  const { completedInSession } = useOnboarding();
  const [isResolved, setIsResolved] = useState(false);
  const { dismiss, ...tip } = useOnboardingPopover({
    canOpen: completedInSession,
    onResolved: () => setIsResolved(true),
    storageKey: config.userSettingsPopoverStorageKey,
    stage: 'user_settings_popover',
  });
  return (
    <DismissUserSettingsContext value={dismiss}>
      <UserSettingsResolvedContext value={isResolved}>
        <TipHost tip="userSettings" {...tip}>
          {children}
        </TipHost>
      </UserSettingsResolvedContext>
    </DismissUserSettingsContext>
  );
}

/** Follows the settings tip, so it must be nested in `UserSettingsPopover`. */
export function SavedPlacesPopover({ children }: PropsWithChildren) {
  const { completedInSession } = useOnboarding();
  const isFirstTipResolved = useUserSettingsPopoverResolved();
  const { dismiss, ...tip } = useOnboardingPopover({
    canOpen: completedInSession && isFirstTipResolved,
    storageKey: config.savedPlacesPopoverStorageKey,
    stage: 'saved_places_popover',
  });
  return (
    <DismissSavedPlacesContext value={dismiss}>
      <TipHost tip="savedPlaces" {...tip}>
        {children}
      </TipHost>
    </DismissSavedPlacesContext>
  );
}
