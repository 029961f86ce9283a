import { createContext, type PropsWithChildren, use } from 'react';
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
/** Hides the tip that points at the search button. */
export const useDismissSavedPlacesPopover = () => use(DismissSavedPlacesContext);
const useUserSettingsPopoverResolved = () => use(UserSettingsResolvedContext);

/** The first tip after the first run. */
export function UserSettingsPopover({ children }: PropsWithChildren) {
  const { tip, isResolved } = useOnboardingPopover({
    canOpen: useOnboarding().completedInSession,
    storageKey: config.userSettingsPopoverStorageKey,
    stage: 'user_settings_popover',
  });
  return (
    <DismissUserSettingsContext value={tip.dismiss}>
      <UserSettingsResolvedContext value={isResolved}>
        <TipHost tip="userSettings" {...tip}>
          {children}
        </TipHost>
      </UserSettingsResolvedContext>
    </DismissUserSettingsContext>
  );
}

/** Comes when the first tip has gone. */
export function SavedPlacesPopover({ children }: PropsWithChildren) {
  const { completedInSession } = useOnboarding();
  const isFirstTipResolved = useUserSettingsPopoverResolved();
  const { tip } = useOnboardingPopover({
    canOpen: completedInSession && isFirstTipResolved,
    storageKey: config.savedPlacesPopoverStorageKey,
    stage: 'saved_places_popover',
  });
  return (
    <DismissSavedPlacesContext value={tip.dismiss}>
      <TipHost tip="savedPlaces" {...tip}>
        {children}
      </TipHost>
    </DismissSavedPlacesContext>
  );
}
