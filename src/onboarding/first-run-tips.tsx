import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { config } from '@/core/config';
import { useOnboarding } from '@/core/onboarding';
import { logHandledError } from '@/core/telemetry';
import { getItem, setItem } from '@platform/key-value-store';
import { TipHost } from './tip-host';

type FirstRunTip = { isDue: boolean; storageKey: string; stage: string };

/** A tip that shows once in the life of the application. It is settled when it has been seen, now or before. */
function useFirstRunTip({ isDue, storageKey, stage }: FirstRunTip) {
  const [phase, setPhase] = useState<'waiting' | 'showing' | 'leaving' | 'settled'>('waiting');

  useEffect(() => {
    if (!isDue) return;
    let isWanted = true;
    getItem(storageKey)
      .then((seen) => isWanted && setPhase(seen === null ? 'showing' : 'settled'))
      .catch((error: unknown) => logHandledError(error, { feature: 'onboarding', stage }));
    return () => {
      isWanted = false;
    };
  }, [isDue, storageKey, stage]);

  return {
    isSettled: phase === 'settled',
    isMounted: phase === 'showing' || phase === 'leaving',
    isVisible: phase === 'showing',
    onDismiss: () => setPhase((current) => (current === 'showing' ? 'leaving' : current)),
    onEntered: () =>
      void setItem(storageKey, JSON.stringify({ version: 1, seen: true })).catch((error: unknown) =>
        logHandledError(error, { feature: 'onboarding', stage }),
      ),
    onExited: () => setPhase('settled'),
  };
}

const doNothing = () => {};
const DismissUserSettingsContext = createContext(doNothing);
const DismissSavedPlacesContext = createContext(doNothing);
const UserSettingsSettledContext = createContext(false);

/** Hides the tip that points at the settings button. */
export const useDismissUserSettingsPopover = () => use(DismissUserSettingsContext);
/** Hides the tip that points at the search button. */
export const useDismissSavedPlacesPopover = () => use(DismissSavedPlacesContext);

/** The first tip after the first run. */
export function UserSettingsPopover({ children }: PropsWithChildren) {
  const { isSettled, ...tip } = useFirstRunTip({
    isDue: useOnboarding().completedInSession,
    storageKey: config.userSettingsPopoverStorageKey,
    stage: 'user_settings_popover',
  });
  return (
    <DismissUserSettingsContext value={tip.onDismiss}>
      <UserSettingsSettledContext value={isSettled}>
        <TipHost tip="userSettings" {...tip}>
          {children}
        </TipHost>
      </UserSettingsSettledContext>
    </DismissUserSettingsContext>
  );
}

/** Comes when the first tip has gone. */
export function SavedPlacesPopover({ children }: PropsWithChildren) {
  const { completedInSession } = useOnboarding();
  const isFirstTipSettled = use(UserSettingsSettledContext);
  const { isSettled: _, ...tip } = useFirstRunTip({
    isDue: completedInSession && isFirstTipSettled,
    storageKey: config.savedPlacesPopoverStorageKey,
    stage: 'saved_places_popover',
  });
  return (
    <DismissSavedPlacesContext value={tip.onDismiss}>
      <TipHost tip="savedPlaces" {...tip}>
        {children}
      </TipHost>
    </DismissSavedPlacesContext>
  );
}
