/*
 * Keeps a deep-link connection open while the calling component is mounted, with the stores taken
 * from five contexts.
 */
import { useApolloClient } from '@apollo/client/react';
import { use, useEffect } from 'react';
import { LocationContext } from '@/core/location';
import { OnboardingContext } from '@/core/onboarding';
import { SavedLocationsContext } from '@/core/places';
import { UnitsPreferenceContext } from '@/core/units';
import { PagerControllerContext } from '@/pager/pager-controller';
import { connectDeepLinks } from './side-effects';

/** Selects the page that a link names. Reads the stores directly, so that its component never re-renders. */
export function useDeepLinkSideEffects(): void {
  const client = useApolloClient();
  const places = use(SavedLocationsContext);
  const device = use(LocationContext);
  const units = use(UnitsPreferenceContext);
  const onboarding = use(OnboardingContext);
  const pager = use(PagerControllerContext);
  // The check also narrows the values to non-null for the effect below.
  if (!places || !device || !units || !onboarding || !pager) {
    throw new Error(
      'useDeepLinkSideEffects must be used within the root providers and PagerControllerProvider',
    );
  }
  // The returned disconnect function is the effect's cleanup, so a replaced store or client ends
  // the old connection, and the wait it may be in, before a new one starts.
  useEffect(
    () => connectDeepLinks({ client, places, device, units, onboarding, pager }),
    [client, places, device, units, onboarding, pager],
  );
}
