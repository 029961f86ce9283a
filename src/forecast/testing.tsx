import { ApolloProvider } from '@apollo/client/react';
import { act, render } from '@testing-library/react';
import type { ReactElement, ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { OutageContext, type OutageState } from '@/core/outage';
import { createStore } from '@/core/store';
import { fullWindow } from '@/core/testing';
import { type UnitsPreference, UnitsPreferenceContext } from '@/core/units';
import { GetCurrentConditionsDocument } from '@/graphql/documents';
import '@/i18n/set-up';
import { respondFrom, createTestClient } from '@/graphql/testing';
import { LocationScreenProvider } from '@/pager/location-screen-context';

type PageOptions = {
  /** The `zarvoWeatherData` of every response. */
  weather?: object | null;
  location?: Partial<DeviceLocation>;
};

/** Renders an element on the forecast page of place 7, with an empty cache. */
export function renderOnPage(element: ReactElement, { weather = {}, location = {} }: PageOptions = {}) {
  const service = createTestClient(respondFrom({ zarvoWeatherData: weather }));
  const device = createStore({ location: null, ...location } as DeviceLocation);
  const units = createStore({ resolvedUnitSystem: 'METRIC' } as UnitsPreference);
  const tree = (content: ReactNode, outage: OutageState = 'none') => (
    <ApolloProvider client={service.client}>
      <SafeAreaProvider initialMetrics={fullWindow}>
        <OutageContext value={outage}>
          <UnitsPreferenceContext value={units}>
            <LocationContext value={device}>
              <LocationScreenProvider page={{ type: 'saved', woeid: 7 }} centroidCoordinates={null}>
                {content}
              </LocationScreenProvider>
            </LocationContext>
          </UnitsPreferenceContext>
        </OutageContext>
      </SafeAreaProvider>
    </ApolloProvider>
  );
  const { rerender, ...screen } = render(tree(element));
  return {
    ...service,
    ...screen,
    rerenderOnPage: (content: ReactElement) => rerender(tree(content)),
    setOutage: (outage: OutageState) => rerender(tree(element, outage)),
    /** Caches the current conditions, as the prefetch would. */
    fetchConditions: () =>
      act(async () => {
        const variables = { woeid: 7, unit: 'METRIC', lang: 'en-US' } as const;
        await service.client.query({ query: GetCurrentConditionsDocument, variables });
        // Apollo notifies watched queries in the next task.
        await new Promise((resolve) => setTimeout(resolve));
      }),
  };
}
