import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { FeatureProvider } from '@/core/features';
import { LocationProvider } from '@/core/location';
import { SavedLocationsProvider, useSavedLocations } from '@/core/places';
import { UnitsPreferenceProvider, useUnitsPreference } from '@/core/units';
import { contentGatewayClient } from '@/graphql/client';
import { NotificationFeatureProviders } from '../notification-feature-providers';
import { useNotificationPreferences } from '../notification-preferences';

const Providers = ({ children }: PropsWithChildren) => (
  <ApolloProvider client={contentGatewayClient}>
    <UnitsPreferenceProvider>
      <FeatureProvider>
        <LocationProvider>
          <SavedLocationsProvider>
            <NotificationFeatureProviders>{children}</NotificationFeatureProviders>
          </SavedLocationsProvider>
        </LocationProvider>
      </FeatureProvider>
    </UnitsPreferenceProvider>
  </ApolloProvider>
);

const useContexts = () => ({
  notifications: useNotificationPreferences(),
  places: useSavedLocations(),
  units: useUnitsPreference(),
});
export type Contexts = ReturnType<typeof useContexts>;

/** Mounts the real providers and the reconciler over an empty GraphQL cache, as a new process would. */
export async function launchApp() {
  await contentGatewayClient.clearStore();
  return renderHook(useContexts, { wrapper: Providers });
}

export const advance = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

/** Runs the fake clock until no service is called any more. React renders only between two `act` calls. */
export async function settle() {
  const { log } = globalThis.phone!;
  let calls;
  do {
    calls = log.length;
    await advance(10 * 60_000);
  } while (log.length > calls || vi.getTimerCount() > 0);
}
