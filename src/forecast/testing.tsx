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

type Setting = {
  /** What the weather service answers for every place. */
  weather?: object | null;
  location?: Partial<DeviceLocation>;
};

/** Draws something on the forecast page of place 7. Its parts that only read the cache find it empty at first. */
export function renderOnPage(element: ReactElement, { weather = {}, location = {} }: Setting = {}) {
  const service = createTestClient(respondFrom({ zarvoWeatherData: weather }));
  const device = createStore({ location: null, ...location } as DeviceLocation);
  const units = createStore({ resolvedUnitSystem: 'METRIC' } as UnitsPreference);
  const draw = (content: ReactNode, outage: OutageState = 'none') => (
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
  const { rerender, ...screen } = render(draw(element));
  return {
    ...service,
    ...screen,
    redraw: (content: ReactElement) => rerender(draw(content)),
    setOutage: (outage: OutageState) => rerender(draw(element, outage)),
    /** Does what the prefetch does: the page finds the conditions in the cache. */
    fetchConditions: () =>
      act(async () => {
        const variables = { woeid: 7, unit: 'METRIC', lang: 'en-US' } as const;
        await service.client.query({ query: GetCurrentConditionsDocument, variables });
        // The cache tells its readers in the next turn.
        await new Promise((resolve) => setTimeout(resolve));
      }),
  };
}
